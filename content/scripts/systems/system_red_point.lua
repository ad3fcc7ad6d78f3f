-- What could be made stronger now. Nothing runs by the frame: the checks are made when somebody asks and the player's things have changed.
local hooks = require 'hooks'
local formations = require 'system_battle_formation'

local SCHOOL, EQUIPMENT, TECH, FORMATIONS, CARD_LEVEL, CARD_GROWTH = 1, 6, 7, 8, 20, 21
local GOLD_TALLY, SILVER_TALLY = 26, 27
local UI_RECRUIT = 14
local UI_TECH, UI_STAR_UP, UI_EQUIPMENT, UI_RUNES, UI_SCHOOL, UI_WEAPON_OPERATION = 4, 33, 64, 133, 146, 214
local COUNTERS = 4

local function pair(export)
  return function() return unpack(export()) end
end

local function has_tallies()
  return cs.GetResourceNum(GOLD_TALLY) + cs.GetResourceNum(SILVER_TALLY) > 0
end

local function card_tab(tab)
  return function(guid) cs.OpenCardOperationUI(guid, tab) end
end

local function window(id, first)
  return function() cs.ShowScriptUi(id, true, first or 0) end
end

-- system: the row of CSVSystemLimit that must be open. ask answers whether the check holds, and for what; open leads there.
local checks = {
  { text = 'Stronger_Level', system = 6, point = CARD_LEVEL, ask = pair(cs.CardCanLevelUp), open = card_tab(1) },
  { text = 'Stronger_Recruit', system = 8, ask = has_tallies, open = window(UI_RECRUIT) },
  { text = 'Stronger_StarUp', system = 20, ask = pair(cs.CardCanAdv), open = window(UI_STAR_UP) },
  { text = 'Stronger_Stones', system = 17, point = CARD_GROWTH, ask = pair(cs.CardStoneCanLevelUp), open = card_tab(3) },
  { text = 'Stronger_Books', system = 28, point = CARD_GROWTH, ask = pair(cs.CardTraningBookCanEquip), open = card_tab(4) },
  { text = 'Stronger_Awaken', system = 29, ask = pair(cs.CardCanJueXing), open = card_tab(5) },
  { text = 'Stronger_Fate', system = 31, ask = pair(cs.RebelfateCanLevelUp), open = card_tab(6) },
  { text = 'Stronger_Tech', system = 2, point = TECH, ask = cs.TechMilliteryCanLevelUp, open = window(UI_TECH) },
  { text = 'Stronger_Array', system = 1027, ask = cs.BattleArrayCanUp, open = window(UI_TECH, 1) },
  { text = 'Stronger_Formation', system = 34, point = FORMATIONS, ask = formations.can_raise, open = window(UI_TECH, 2) },
  { text = 'Stronger_Equipment', system = 27, point = EQUIPMENT, ask = pair(cs.EquipmentLevelCanUp), open = window(UI_EQUIPMENT) },
  { text = 'Stronger_RuneLevel', system = 30, ask = pair(cs.EquipedRuneCanUpgrade), open = window(UI_RUNES) },
  { text = 'Stronger_RuneEnchant', system = 30, ask = pair(cs.EquipedRuneCanFixed), open = window(UI_RUNES) },
  { text = 'Stronger_RuneRefine', system = 30, ask = pair(cs.EquipedRuneCanRefine), open = window(UI_RUNES) },
  { text = 'Stronger_Study', system = 1033, point = SCHOOL, ask = cs.ZhanyiCanTrainState, open = window(UI_SCHOOL) },
  { text = 'Stronger_School', system = 1033, point = SCHOOL, ask = cs.ZhanyiCanLevelUpState, open = window(UI_SCHOOL) },
}

for operation, text in ipairs {
  'Stronger_Fuse', 'Stronger_Recast', 'Stronger_WeaponSkill', 'Stronger_Smelt', 'Stronger_WeaponAwaken', 'Stronger_Forge', 'Stronger_Resonate',
} do
  checks[#checks + 1] = {
    text = text,
    system = 26,
    ask = function()
      local guid = cs.GetCurTroopWeaponByType(operation - 1)
      return guid ~= 0, guid
    end,
    open = function(guid) cs.ShowScriptUi(UI_WEAPON_OPERATION, true, guid, operation - 1) end,
  }
end

local red_point = {}
local seen
local holding = {}
local told = {} -- what a screen has said of a point; it stands until the player's things change

local function refresh()
  local now = 0
  for counter = 1, COUNTERS do
    now = now + cs.GetSystemDirty(counter)
  end
  if now == seen then
    return
  end

  seen, holding, told = now, {}, {}
  for _, check in ipairs(checks) do
    if cs.IsOpened(check.system) then
      local holds, id = check.ask()
      if holds then
        holding[#holding + 1] = { check = check, id = id or 0 }
      end
    end
  end
end

-- The checks that hold, each with the id of what it found.
function red_point.holding()
  refresh()
  return holding
end

function red_point.point_calculate_by_id()
  seen = nil
end

function red_point.set_point_active_state(point, is_active)
  refresh()
  told[point] = is_active
end

hooks.add('enter', red_point.point_calculate_by_id)

function GetHasRedPointToShow()
  return #red_point.holding()
end

-- Nothing while the point is dark; else true, or for the equipment the one to jump to.
function GetRedPointData(point)
  for _, found in ipairs(red_point.holding()) do
    if found.check.point == point and told[point] ~= false then
      return point ~= EQUIPMENT or found.id
    end
  end
end

return red_point
