-- Tuning an awakened weapon to a general. The first time the player chooses whose chips pay, and stays with that one.
-- From the layout: step, partners, partner.
local lists = require 'lists'
local weapons = cs.CreateInstance('SYSMagicWeapon')

local page = {}
local rows = {}
local shown, chosen

local function candidates(weapon)
  if weapon.nResonateCardId > 0 then
    return { weapon.nResonateCardId }
  end
  local list = {}
  for _, card in ipairs(lists.copy(cs.FindCsvItem('CSVMagicWeaponFormula', weapon.FormulaID).arrResonanceSubType)) do
    if card > 0 then
      list[#list + 1] = card
    end
  end
  return list
end

local function show_partners(list)
  lists.fill(rows, page.partners, page.partner, list, function(row, card)
    cs.SetSceneObjectName(row.all, 'Partner' .. card)
    cs.SetText(cs.FindObjects(row.all, 'caption', 'UILabel'), cs.FindCsvItem('CSVCard', card).strName)
    cs.SetActive(cs.FindRecursive(row.all, 'chosen'), card == chosen)
    cs.SetClick(row.all, function()
      chosen = card
      page._refresh_cost()
    end)
  end)
end

function page.set_weapon_data(weapon)
  local list = candidates(weapon)
  if not shown or shown.Guid ~= weapon.Guid or #list == 1 then
    chosen = list[1]
  end
  shown = weapon

  local level = weapon.nResonateLevel
  local next = cs.FindCsvItem('CSVMagicWeaponResonance', level + 1)
  local general = cs.FindCsvItem('CSVCard', chosen).strName
  local quality = next and weapons:GetWeaponQualityName(next.nQuality)
  local step = cs.GetLuaScript(page.step)
  step.show(cs.LanFormat('Weapon_Resonance', level), next and cs.LanFormat('Weapon_ResonateNote', next.nStrengthenLevelMax, quality, general) or '')
  local question = #list > 1 and cs.LanFormat('Weapon_ResonateAsk', weapon:GetName(), general) or nil
  step.offer(EWeaponOperationUIType.EWOUT_Resonate, weapon, chosen, level, cs.Lan('UI_Weapon_Resonate'), nil, question)
  show_partners(list)
end

function page._refresh_cost()
  page.set_weapon_data(weapons:GetMagicWeapon(shown.Guid))
end

return page
