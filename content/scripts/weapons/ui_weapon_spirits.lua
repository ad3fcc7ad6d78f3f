-- The spirits of an awakened weapon. A tap chooses a slot, or one of the free spirits for it.
-- From the layout: slots, slot_marks, slot_borders, slot_pictures, slot_captions, view, none_chosen, bind, take_off, raise_cost, raise,
-- spirits, spirit, no_spirits.
local requests = require 'card_requests'
local system = require 'system_spirit'
local hooks = require 'hooks'
local lists = require 'lists'

local page = {}
local rows = {}
local weapons = cs.CreateInstance('SYSMagicWeapon')
local weapon_guid
local slot, chosen = 1, nil

local function ask(operation, ...)
  cs.AskServer(ProtocolType.CS_SPIRIT_EVENT, ProtocolType.SC_SPIRIT_LIST_SYNC, { ... }, operation)
end

local function caption(spirit, row)
  return row.strName .. '\n' .. cs.LanFormat('Card_Level', spirit.level)
end

-- The best first.
local function free_spirits()
  local list = {}
  for _, spirit in pairs(system.all()) do
    if spirit.bindWeaponID == 0 then
      list[#list + 1] = spirit
    end
  end
  table.sort(list, function(a, b)
    local star_a, star_b = cs.FindCsvItem('CSVMagicWeaponSpirit', a.csvID).nStar, cs.FindCsvItem('CSVMagicWeaponSpirit', b.csvID).nStar
    if star_a ~= star_b then
      return star_a > star_b
    end
    return a.level ~= b.level and a.level > b.level or a.level == b.level and a.guid < b.guid
  end)
  return list
end

local function choose(guid)
  chosen = guid
  page.refresh()
end

local function show_slots(bound)
  for place, button in ipairs(page.slots) do
    local spirit = GetSpiritData(bound[place - 1])
    local row = spirit and cs.FindCsvItem('CSVMagicWeaponSpirit', spirit.csvID)
    cs.SetActive(page.slot_marks[place], place == slot)
    cs.LoadUITextureColored(page.slot_borders[place], row and row.strBorder or 'UI/Border/icon_cardEmpty_Tex')
    cs.LoadUITextureColored(page.slot_pictures[place], row and row.strSprite or 'UI/Icon/icon_spirit_color5')
    cs.SetText(page.slot_captions[place], row and row.strName or cs.Lan('Weapon_SpiritEmpty'))
    cs.SetClick(button, function()
      slot = place
      choose(spirit and spirit.guid)
    end)
  end
end

local function show_spirit(line, spirit, place)
  local row = cs.FindCsvItem('CSVMagicWeaponSpirit', spirit.csvID)
  local border, picture, label = cs.FindObjects(line.all, 'border', 'UIPicture', 'picture', 'UIPicture', 'caption', 'UILabel')
  cs.SetSceneObjectName(line.all, 'Spirit' .. place)
  cs.LoadUITextureColored(border, row.strBorder)
  cs.LoadUITextureColored(picture, row.strSprite)
  cs.SetText(label, caption(spirit, row))
  cs.SetActive(cs.FindRecursive(line.all, 'chosen'), spirit.guid == chosen)
  cs.SetClick(line.all, function() choose(spirit.guid) end)
end

local function show_free(list)
  lists.fill(rows, page.spirits, page.spirit, list, show_spirit)
  cs.SetActive(page.no_spirits, #list == 0)
end

local function show_chosen()
  local spirit = chosen and GetSpiritData(chosen)
  local prices = spirit and cs.GetSpiritPrices(spirit)
  cs.SetActive(page.view, spirit ~= nil)
  cs.SetActive(page.none_chosen, not spirit)
  cs.SetActive(page.bind, spirit ~= nil and spirit.bindWeaponID == 0)
  cs.SetActive(page.take_off, spirit ~= nil and spirit.bindWeaponID ~= 0)
  cs.SetActive(page.raise, prices ~= nil)
  page.raise_cost:ShowNeed(unpack(prices and prices[1] or { 0, 0, 0 }))
  if spirit then
    cs.GetLuaScript(page.view).SetDataById(spirit.guid)
    cs.SetClick(page.bind, function() ask(ESpiritOperation.Bind, spirit.guid, weapon_guid, slot - 1) end)
    cs.SetClick(page.take_off, function() ask(ESpiritOperation.TakeOff, spirit.guid) end)
    cs.SetClick(page.raise, function()
      if requests.can_pay(prices) then
        ask(ESpiritOperation.Raise, spirit.guid)
      end
    end)
  end
end

function page.refresh()
  local weapon = weapon_guid and weapons:GetMagicWeapon(weapon_guid)
  if weapon then
    show_slots(weapon.arrWeaponSpirit)
    show_free(free_spirits())
    show_chosen()
  end
end

function page.set_weapon_data(weapon)
  if weapon_guid ~= weapon.Guid then
    weapon_guid, slot, chosen = weapon.Guid, 1, nil
  end
  page.refresh()
end

page._refresh_cost = page.refresh

function page.Awake()
  hooks.add('spirits_changed', page.refresh)
end

function page.OnDestroy()
  hooks.remove('spirits_changed', page.refresh)
end

return page
