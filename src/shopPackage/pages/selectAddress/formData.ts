/** What the form of an address is opened with. */
export interface FormData {
  /** Set: this address is changed. */
  id?: string
  /** It was opened where addresses are managed: nothing is chosen by it. */
  flag?: boolean
}

const write = (data: FormData) => JSON.stringify(data)

/** The form's query for a new address. */
export const formData = (flag?: boolean) => write({ flag })

/** The form's query for an address that is there. */
export const editData = (id: string | undefined) => write({ id, flag: true })
