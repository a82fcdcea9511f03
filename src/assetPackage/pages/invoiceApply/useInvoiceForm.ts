import { computed, reactive, ref } from 'vue'
import { AppStore } from '@/app/store'
import { getStorage, setStorage } from '@/platform/storage'

export type OwnerType = 1 | 2
const person = 1
const enterprise = 2

const kept = {
  title: 'invoice_person_name',
  consigneesPhone: 'invoice_revice_phone',
  consigneesEmail: 'invoice_revice_email',
} as const
const keptText = (name: keyof typeof kept) => getStorage<string>(kept[name]) || ''

const noTaxData = {
  title: '',
  taxNumber: '',
  companyAddress: '',
  telephone: '',
  bankName: '',
  bankAccount: '',
}

/** An enterprise may say here as well that it is a general taxpayer, or none: 1 or 2. */
const taxNumberIn = (taxpayer: unknown) =>
  typeof taxpayer === 'string' && taxpayer.length > 1 ? taxpayer : ''

/** Whom an invoice is made out to and where it goes. What the enterprise is known by is filled in. */
export function useInvoiceForm() {
  const selectKey = ref<OwnerType>(person)
  /** 0 ordinary, 1 special: that one is for enterprises, and names their bank. */
  const typeIndex = ref(0)
  const entries = reactive({
    ...noTaxData,
    title: keptText('title'),
    consigneesPhone: keptText('consigneesPhone'),
    consigneesEmail: keptText('consigneesEmail'),
  })
  const ofEnterprise = computed(() => selectKey.value === enterprise)
  const isSpecial = computed(() => typeIndex.value === 1)

  function chooseOwner(owner: OwnerType) {
    if (owner === selectKey.value) return
    selectKey.value = owner
    const { name, taxpayer } = AppStore.firm_info ?? {}
    if (owner === enterprise) Object.assign(entries, { title: name ?? '', taxNumber: taxNumberIn(taxpayer) })
    else {
      Object.assign(entries, noTaxData)
      typeIndex.value = 0
    }
  }

  function chooseType(type: number) {
    if (type === typeIndex.value) return
    typeIndex.value = type
    const firm = AppStore.firm_info
    Object.assign(
      entries,
      isSpecial.value
        ? {
            title: firm?.name ?? '',
            taxNumber: taxNumberIn(firm?.taxpayer),
            companyAddress: firm?.address ?? '',
            telephone: firm?.concatUserPhone ?? '',
            bankName: firm?.bank ?? '',
            bankAccount: firm?.bankAccount ?? '',
          }
        : noTaxData,
    )
  }

  /** The key of what is to be said about the form; nothing when it can be sent. */
  function fault(): string | undefined {
    const lacks = (name: keyof typeof entries) => !entries[name].trim()
    if (lacks('consigneesPhone') && lacks('consigneesEmail')) return 'userInteral.numberoremailaddress'
    if (lacks('title')) return 'userInteral.invoicetitle'
    if (ofEnterprise.value && lacks('taxNumber')) return 'userInteral.thetaxnumber'
    if (!isSpecial.value) return
    if (lacks('companyAddress')) return 'userInteral.registeredaddress'
    if (lacks('telephone')) return 'userInteral.telephonenumber'
    if (lacks('bankName')) return 'userInteral.bankofdeposit'
    if (lacks('bankAccount')) return 'userInteral.theopeningbank'
  }

  /** Keeps what was filled in for the next invoice. */
  function keep() {
    if (!ofEnterprise.value) setStorage(kept.title, entries.title)
    setStorage(kept.consigneesPhone, entries.consigneesPhone)
    setStorage(kept.consigneesEmail, entries.consigneesEmail)
  }

  const application = () => ({
    invoiceTitle: entries.title,
    ownerType: selectKey.value,
    invoiceType: typeIndex.value + 1,
    userPhone: entries.consigneesPhone,
    email: entries.consigneesEmail,
    ...(ofEnterprise.value && { taxpayerNo: entries.taxNumber }),
    ...(isSpecial.value && {
      bankAddr: entries.companyAddress,
      registerPhone: entries.telephone,
      bank: entries.bankName,
      bankAccount: entries.bankAccount,
    }),
  })

  return {
    selectKey,
    typeIndex,
    entries,
    ofEnterprise,
    isSpecial,
    chooseOwner,
    chooseType,
    fault,
    keep,
    application,
  }
}
