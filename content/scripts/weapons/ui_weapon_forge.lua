-- Forging an awakened weapon, level by level. Its resonance says how far. From the layout: step.
local weapons = cs.CreateInstance('SYSMagicWeapon')

local page = {}
local guid

-- What the next level adds beyond the one reached.
local function gain(weapon, level)
  local kind = weapon:GetWeaponType()
  local before, after = weapons:WeaponStrengthenAttr(level, kind), weapons:WeaponStrengthenAttr(level + 1, kind)
  local values = {}
  for place = 1, 3 do
    values[place] = after and after[place - 1] - (before and before[place - 1] or 0) or 0
  end
  return values
end

function page.set_weapon_data(weapon)
  guid = weapon.Guid
  local level = weapon.nStrengthenLevel
  local resonance = cs.FindCsvItem('CSVMagicWeaponResonance', weapon.nResonateLevel)
  local allowed = resonance and resonance.nStrengthenLevelMax or 0
  local next = cs.FindCsvItem('CSVMagicWeaponStrengthen', level + 1)
  local row = next or cs.FindCsvItem('CSVMagicWeaponStrengthen', level)
  local step = cs.GetLuaScript(page.step)
  step.show(row.strLevelName, cs.LanFormat('Weapon_ForgeNote', level, allowed), gain(weapon, level))
  step.offer(EWeaponOperationUIType.EWOUT_Forge, weapon, 0, level, cs.Lan('UI_Weapon_Forge'),
    next and level >= allowed and cs.Lan('Weapon_ResonateFirst') or nil)
end

function page._refresh_cost()
  page.set_weapon_data(weapons:GetMagicWeapon(guid))
end

return page
