-- The weapon that is worked on, beside every page: what it gives now, and what the last step has brought.
-- From the layout: icon_root, title, kind, values, power, gain, bearer.
local weapons = cs.CreateInstance('SYSMagicWeapon')

local summary = {}
local shown = {}
local icon

local function bearer(weapon, troop)
  local card = troop >= 0 and cs.CreateInstance('SYSCardSystem'):FindOneCard(cs.CreateInstance('SYSBuduiSystem'):GetTroopGuid(troop))
  if card then
    return cs.LanFormat('Weapon_CarriedBy', card:Name())
  end
  local is_in_plan = troop < 0 and weapons:GetMagicWeaponPosition(weapon.Guid, false) >= 0
  return cs.Lan(is_in_plan and 'Weapon_CarriedInPlan' or 'Weapon_CarriedByNobody')
end

function summary.set_weapon_data(weapon)
  if not icon then
    icon = weapons:GetUIWeaponIcon()
    cs.AddChild(summary.icon_root, icon.Owner)
  end
  icon:SetWeapon(weapon, 0)

  local level, troop = weapon:GetEnhanceLev(), weapons:GetMagicWeaponPosition(weapon.Guid, true)
  local power = weapons:GetWeaponZhanli(troop, weapon)
  cs.SetText(summary.title, weapon:GetName() .. (level > 0 and cs.LanFormat('UI_Weapon_Title_Upgrade', level) or ''))
  cs.SetText(summary.kind, weapons:GetWeaponTypeName(weapon:GetWeaponType()) .. cs.Lan('UI_Tip_And') .. weapons:GetWeaponQualityName(weapon:GetQuality()))
  for ability, label in ipairs(summary.values) do
    cs.SetText(label, cs.NumberInFull(weapons:GetWeaponAbility(troop, weapon, ability)))
  end
  cs.SetText(summary.power, cs.NumberInFull(power))
  cs.SetText(summary.bearer, bearer(weapon, troop))

  local has_risen = weapon.Guid == shown.guid and power > shown.power
  cs.SetActive(summary.gain.Owner, false)
  cs.SetActive(summary.gain.Owner, has_risen)
  cs.SetText(summary.gain, has_risen and cs.LanFormat('UI_Weapon_Title_Upgrade', cs.NumberInFull(power - shown.power)) or '')
  shown = { guid = weapon.Guid, power = power }
end

return summary
