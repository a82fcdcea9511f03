/*
 * Registers the routes for enterprises: registration and certification, the administrator,
 * departments with their permissions, and staff. Apart from the list of industries and the search
 * by name, they run inside forUser. Handlers that work on one enterprise first get it from
 * ownEnterprise and then read or change its departments, staff or adminId, directly or through the
 * enterprise module. Writing routes answer a bare true, so a client has to read again to see the
 * result.
 */
import {
  admit,
  adminOf,
  askToJoin,
  certify,
  codesOf,
  departmentBy,
  employ,
  employeeBy,
  enterpriseOf,
  findEnterprises,
  ownEnterprise,
  registerEnterprise,
  saveDepartment,
  type Department,
  type Proof,
  type Registration,
} from '../enterprises.ts'
import type { Calls } from '../index.ts'
import { Refusal } from '../refusal.ts'
import { ok, paged } from '../reply.ts'
import { forUser } from '../session.ts'
import { industries, permissions } from '../tenant/firm.ts'
import { isCode } from './user.ts'

const calls: Calls = (app) => {
  // A user without an enterprise gets a successful answer with no record in it, not a refusal.
  app.get(
    '/mallapi/enterprise/info',
    forUser((c, user) => ok(c, enterpriseOf(c, user)?.record)),
  )
  // Both methods share one handler that doesn't look at the method. Only the optional id in the
  // body can set a change apart from a new registration.
  app.on(
    ['POST', 'PUT'],
    '/mallapi/enterprise',
    forUser(async (c, user) => {
      registerEnterprise(c, user, await c.req.json<Registration & { id?: string }>())
      return ok(c, true)
    }),
  )
  app.put(
    '/mallapi/enterprise/submitAuth',
    forUser(async (c, user) => {
      certify(c, user, await c.req.json<Proof>())
      return ok(c, true)
    }),
  )
  app.get('/mallapi/enterprise/industry', (c) => ok(c, industries))
  app.get('/mallapi/enterprise/search', (c) =>
    ok(
      c,
      findEnterprises(c, c.req.query('name') ?? '').map(({ id, record }) => ({ id, name: record.name })),
    ),
  )

  app.get(
    '/mallapi/enterprise/getAdminInfo',
    forUser((c, user) => ok(c, adminOf(c, ownEnterprise(c, user, c.req.query('enterpriseId'))))),
  )
  app.put(
    '/mallapi/enterprise/updateAdmin',
    forUser(async (c, user) => {
      const { enterpriseId, userId, smsCode, phone } = await c.req.json<Record<string, string>>()
      const own = ownEnterprise(c, user, enterpriseId)
      // The phone has to equal that of the administrator in office, which is why own is fetched
      // first. A bad code and a wrong phone end in the same refusal.
      if (!isCode(smsCode ?? '') || phone !== adminOf(c, own).phone) throw new Refusal('验证码错误')
      // Only somebody on the staff list can take over. For an unknown userId the present adminId
      // is kept, and the answer is still true.
      own.adminId = own.staff.find((one) => one.userId === userId)?.userId ?? own.adminId
      return ok(c, true)
    }),
  )

  app.get(
    '/mallapi/enterpriseDepartmentPermission/getPermissionCode',
    forUser((c, user) =>
      ok(
        c,
        codesOf(c, user).map((code) => ({ code })),
      ),
    ),
  )
  app.get(
    '/mallapi/enterpriseDepartmentPermission/tree',
    forUser((c) => ok(c, permissions)),
  )
  // Each department is copied before num is added, so the stored one stays as it was. num counts
  // permission ids, not people: a department with three permissionIds gets 3.
  app.get(
    '/mallapi/enterpriseDepartment/tree/:firm',
    forUser((c, user) =>
      ok(
        c,
        ownEnterprise(c, user, c.req.param('firm')).departments.map((one) => ({
          ...one,
          num: one.permissionIds.length,
        })),
      ),
    ),
  )
  // Must be registered ahead of the route with :id below, which would otherwise take "list" for
  // the id of a department.
  app.get(
    '/mallapi/enterpriseDepartment/list',
    forUser((c, user) => ok(c, ownEnterprise(c, user).departments)),
  )
  app.get(
    '/mallapi/enterpriseDepartment/:id',
    forUser((c, user) => ok(c, departmentBy(ownEnterprise(c, user), c.req.param('id')!))),
  )
  app.on(
    ['POST', 'PUT'],
    '/mallapi/enterpriseDepartment',
    forUser(async (c, user) => {
      saveDepartment(c, ownEnterprise(c, user), await c.req.json<Department>())
      return ok(c, true)
    }),
  )

  app.post(
    '/mallapi/enterpriseStaff/add',
    forUser(async (c, user) => {
      askToJoin(c, user, await c.req.json())
      return ok(c, true)
    }),
  )
  // This route and /list have to precede /enterpriseStaff/:id, or their last segment would be read
  // as the id of an employee.
  app.get(
    '/mallapi/enterpriseStaff/page',
    forUser((c, user) => {
      const own = ownEnterprise(c, user, c.req.query('enterpriseId'))
      const word = c.req.query('searchValue') ?? ''
      // The department name is looked up afresh through deptId, so a renamed department shows at
      // once. Somebody whose deptId matches no department gets null.
      return paged(
        c,
        own.staff
          .filter(({ nickName }) => nickName.includes(word))
          .map(({ id, nickName, phone, deptId, auditStatus }) => ({
            id,
            userName: nickName,
            userPhone: phone,
            roleDeptName: own.departments.find((one) => one.id === deptId)?.deptName ?? null,
            auditStatus,
          })),
      )
    }),
  )
  // Only staff whose auditStatus is 1 are offered here, while the page above lists everybody along
  // with that status.
  app.get(
    '/mallapi/enterpriseStaff/list',
    forUser((c, user) =>
      ok(
        c,
        ownEnterprise(c, user, c.req.query('enterpriseId'))
          .staff.filter(({ auditStatus }) => auditStatus === 1)
          .map(({ userId, nickName }) => ({ userId, userName: nickName })),
      ),
    ),
  )
  app.get(
    '/mallapi/enterpriseStaff/:id',
    forUser((c, user) => {
      // The phone is split off into an unused name, so the answer carries all the other fields of
      // the employee but not this one.
      const { phone: _, ...employee } = employeeBy(ownEnterprise(c, user), c.req.param('id')!)
      return ok(c, employee)
    }),
  )
  app.post(
    '/mallapi/enterpriseStaff',
    forUser(async (c, user) => {
      employ(c, ownEnterprise(c, user), await c.req.json())
      return ok(c, true)
    }),
  )
  app.put(
    '/mallapi/enterpriseStaff/updateDept/:id/:department',
    forUser((c, user) => {
      const own = ownEnterprise(c, user)
      // The department is looked up before the employee is touched, and its own id and name are
      // what gets written. An employee thus never receives a deptId from the path that wasn't
      // resolved first.
      const { id, deptName } = departmentBy(own, c.req.param('department')!)
      Object.assign(employeeBy(own, c.req.param('id')!), { deptId: id, deptName })
      return ok(c, true)
    }),
  )
  app.put(
    '/mallapi/enterpriseStaff',
    forUser(async (c, user) => {
      const { id, agree, deptId } = await c.req.json<{ id: string; agree: boolean; deptId: string }>()
      admit(c, ownEnterprise(c, user), id, agree, deptId)
      return ok(c, true)
    }),
  )
}
export default calls
