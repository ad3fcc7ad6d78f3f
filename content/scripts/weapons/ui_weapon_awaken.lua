-- Awakening a weapon: once, for good. From the layout: step.
local weapons = cs.CreateInstance('SYSMagicWeapon')

local page = {}
local guid

function page.set_weapon_data(weapon)
  guid = weapon.Guid
  local step = cs.GetLuaScript(page.step)
  step.show(weapon:GetName(), cs.Lan('Weapon_AwakenNote'), weapons:WeaponAwakeAttr(weapon:GetWeaponType()))
  step.offer(EWeaponOperationUIType.EWOUT_Awake, weapon, 0, weapon.isAwake and 1 or 0, cs.Lan('UI_Weapon_Awake'),
    weapon.isAwake and cs.Lan('Weapon_IsAwake') or nil)
end

function page._refresh_cost()
  page.set_weapon_data(weapons:GetMagicWeapon(guid))
end

return page
