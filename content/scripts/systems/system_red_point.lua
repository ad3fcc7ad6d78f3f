-- What could be made stronger now. Whoever opens the list gets a fresh answer: places in the academy, drills and weapons change
-- without the counters below. Dots of tabs ask in every frame, but are only checked again when the player's things change.
local hooks = require 'hooks'
local formations = require 'system_battle_formation'

local COUNTERS = 4

local function pair(export)
  return function() return unpack(export()) end
end

-- For an export that answers 0 for nothing.
local function finds(export)
  return function()
    local id = export()
    return id ~= 0, id
  end
end

local function has_tallies()
  return cs.GetResourceNum(ERewardType.RT_GoldCoin) + cs.GetResourceNum(ERewardType.RT_SilverCoin) > 0
end

local function card_tab(tab)
  return function(guid) cs.OpenCardOperationUI(guid, tab) end
end

local function window(id, first)
  return function() cs.ShowScriptUi(id, true, first or 0) end
end

-- The rune that was found, on the page where it is worked on.
local function rune_page(page)
  return function(guid) cs.ShowScriptUi(FULLSCREENUI.UI_RuneOperation, true, guid, page) end
end

-- The choice comes before the levels; they can be raised from there too.
local function formation_window()
  return (formations.is_idle() and window(FULLSCREENUI.UI_Battle_Formation) or window(FULLSCREENUI.UI_TECH, 2))()
end

-- system: the row of CSVSystemLimit that must be open; it has the icon, where the check names none.
-- ask answers whether the check holds, and for what; open leads there.
local checks = {
  { text = 'Stronger_Level', system = ELimitIndex.LI_CardUpgrade, point = ERedPoint.CardLevel,
    ask = pair(cs.CardCanLevelUp), open = function() card_tab(EBtnType.EBT_Upgrade)(cs.GetLowestToLevelUp()) end },
  { text = 'Stronger_Recruit', system = ELimitIndex.LI_CardLottery, ask = has_tallies, open = window(FULLSCREENUI.UI_CARD_SHOP) },
  { text = 'Stronger_StarUp', system = ELimitIndex.LI_AdvStar,
    ask = pair(cs.CardCanAdv), open = window(FULLSCREENUI.UI_FiveStarView) },
  { text = 'Stronger_Stones', system = ELimitIndex.LI_Stone, point = ERedPoint.CardGrowth,
    ask = pair(cs.CardStoneCanLevelUp), open = card_tab(EBtnType.EBT_Stone) },
  { text = 'Stronger_Books', system = ELimitIndex.LI_Training, point = ERedPoint.CardGrowth,
    ask = pair(cs.CardTraningBookCanEquip), open = card_tab(EBtnType.EBT_Warrior) },
  { text = 'Stronger_Awaken', system = ELimitIndex.LI_JueXing,
    ask = finds(cs.GetCommanderToAwaken), open = card_tab(EBtnType.EBT_JueXing) },
  { text = 'Stronger_Fate', system = ELimitIndex.LI_RebelFate,
    ask = pair(cs.RebelfateCanLevelUp), open = card_tab(EBtnType.EBT_RebelFate) },
  { text = 'Stronger_Tech', system = ELimitIndex.LI_Tech, point = ERedPoint.Tech,
    ask = cs.TechMilliteryCanLevelUp, open = window(FULLSCREENUI.UI_TECH) },
  { text = 'Stronger_Array', system = ELimitIndex.LI_BattleArray, icon = 'UI/Stronger/array_Tex',
    ask = cs.BattleArrayCanUp, open = window(FULLSCREENUI.UI_TECH, 1) },
  { text = 'Stronger_Formation', system = ELimitIndex.LI_BattleFormation, point = ERedPoint.Formations,
    ask = formations.can_raise, open = formation_window },
  { text = 'Stronger_Equipment', system = ELimitIndex.LI_Equipment, point = ERedPoint.Equipment,
    ask = pair(cs.EquipmentLevelCanUp), open = window(FULLSCREENUI.UI_EquipmentUpgrade) },
  { text = 'Stronger_RuneLevel', system = ELimitIndex.LI_Rune_System,
    ask = pair(cs.EquipedRuneCanUpgrade), open = rune_page(0) },
  { text = 'Stronger_RuneEnchant', system = ELimitIndex.LI_Rune_System, icon = 'UI/Stronger/enchant_Tex',
    ask = pair(cs.EquipedRuneCanFixed), open = rune_page(1) },
  { text = 'Stronger_RuneRefine', system = ELimitIndex.LI_Rune_System, icon = 'UI/Stronger/refine_Tex',
    ask = pair(cs.EquipedRuneCanRefine), open = rune_page(2) },
  { text = 'Stronger_Study', system = ELimitIndex.LI_School, point = ERedPoint.School,
    ask = function() return cs.ZhanyiCanTrainState() and cs.CountPupils() > 0 end, open = window(FULLSCREENUI.UI_School) },
  { text = 'Stronger_School', system = ELimitIndex.LI_School, icon = 'UI/Stronger/enlarge_Tex', point = ERedPoint.School,
    ask = cs.ZhanyiCanLevelUpState, open = window(FULLSCREENUI.UI_School) },
}

for operation, look in ipairs {
  { text = 'Stronger_Fuse', icon = 'UI/Stronger/fuse_Tex' },
  { text = 'Stronger_Recast', icon = 'UI/Stronger/recast_Tex' },
  { text = 'Stronger_WeaponSkill', icon = 'UI/Stronger/enhance_Tex' },
  { text = 'Stronger_Smelt', icon = 'UI/Stronger/smelt_Tex' },
  { text = 'Stronger_WeaponAwaken', icon = 'UI/Stronger/awaken_Tex' },
  { text = 'Stronger_Forge', icon = 'UI/Stronger/forge_Tex' },
  { text = 'Stronger_Resonate', icon = 'UI/Stronger/resonate_Tex' },
} do
  checks[#checks + 1] = {
    text = look.text,
    icon = look.icon,
    system = ELimitIndex.LI_WeaponUpgrade,
    ask = finds(look.text == 'Stronger_Recast' and cs.GetWeaponToRecast or function()
      return cs.GetCurTroopWeaponByType(operation - 1)
    end),
    open = function(guid) cs.ShowScriptUi(FULLSCREENUI.UI_Show_Weapon_Operation, true, guid, operation - 1) end,
  }
end

local red_point = {}
local seen
local holding = {}
local told = {} -- what a screen has said of a point; it stands until the player's things change

local function look()
  holding = {}
  for _, check in ipairs(checks) do
    if cs.IsOpened(check.system) then
      local holds, id = check.ask()
      if holds then
        holding[#holding + 1] = { check = check, id = id or 0 }
      end
    end
  end
end

local function refresh()
  local now = 0
  for counter = 1, COUNTERS do
    now = now + cs.GetSystemDirty(counter)
  end
  if now ~= seen then
    seen, told = now, {}
    look()
  end
end

-- The checks that hold, each with the id of what it found.
function red_point.holding()
  look()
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
  refresh()
  for _, found in ipairs(holding) do
    if found.check.point == point and told[point] ~= false then
      return point ~= ERedPoint.Equipment or found.id
    end
  end
end

return red_point
