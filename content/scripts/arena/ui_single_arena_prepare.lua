-- The player's three troops for the grand arena: their plans, how each stands, and the order in which they fight.
-- From the layout: anchor, armies, powers, turns, plans, before, after, orders, arrange, sooner, take.
local TROOPS = 3

local window = require 'script_window' (FULLSCREENUI.UI_SingleArenaPrepare_Panel)
local system = require 'system_single_arena'
local lists = require 'lists'
local arena, army = cs.CreateInstance('SYSSingleArenaSystem'), cs.CreateInstance('SYSBuduiSystem')
local chosen, taking = {}, false

local function has_commander(plan)
  local data = army:GetTroopData(plan)
  for _, troop in ipairs(lists.copy(data and data.troops)) do
    if troop.commandercardguid ~= 0 then
      return true
    end
  end
  return false
end

local function show()
  local own = system.own
  for troop = 1, TROOPS do
    local known = own and own.troops[troop]
    cs.SetActive(window.arrange[troop], known ~= nil)
    cs.SetActive(window.sooner[troop], known ~= nil and own.order[1] ~= troop)
    cs.RepositionNow(window.orders[troop])
    cs.SetText(window.plans[troop], army:GetTroopPlanName(chosen[troop], EBattleType.EBT_None))
    if known then
      window.armies[troop]:SetCards(known.csvid, known.cardskinid)
      cs.SetText(window.powers[troop], cs.NumberInFull(known.zhanli))
      for turn, fighter in ipairs(own.order) do
        if fighter == troop then
          cs.SetText(window.turns[troop], cs.LanFormat('GlobalArena_Turn', turn))
        end
      end
    else
      cs.SetText(window.turns[troop], own and cs.Lan('GlobalArena_NoTroop') or '')
    end
  end
end

-- Plans without a commander are passed over.
local function step(troop, by)
  local count, plan = math.max(1, army:GetCurPlanTroopsCount()), chosen[troop]
  repeat
    plan = (plan + by) % count
  until plan == chosen[troop] or has_commander(plan)
  chosen[troop] = plan
  show()
end

-- Trades places with the troop that fights before this one.
local function fight_sooner(troop)
  local division, stage = system.own_match()
  if not division then
    return cs.CreateInstance('SYSInfoSystem'):AddUIMessageNotice(cs.Lan('GlobalArena_OrderLater'), 0)
  end
  local order = { unpack(system.own.order) }
  for turn = 2, TROOPS do
    if order[turn] == troop then
      order[turn - 1], order[turn] = troop, order[turn - 1]
      break
    end
  end
  arena:OnTroopOrder(division, stage, unpack(order))
end

local function arrange(troop)
  if not cs.AsksBeforeOther(function() arrange(troop) end) then
    cs.ShowBuzhenSkillConfig(EBattleType.EBT_GLOBAL_ARENA + troop - 1, troop)
  end
end

function window.Awake()
  local title = cs.AddTitleToPanel(window.anchor, ERewardType.RT_Junling, ERewardType.RT_Money, ERewardType.RT_CardSoul,
    0, false, false, 0, 0, 0, false, '')
  title:SetTitleText(cs.Lan('Window_UI_SingleArenaPrepare_Panel'))
  for troop = 1, TROOPS do
    cs.AddClick(window.before[troop], function() step(troop, -1) end)
    cs.AddClick(window.after[troop], function() step(troop, 1) end)
    cs.AddClick(window.sooner[troop], function() fight_sooner(troop) end)
    cs.AddClick(window.arrange[troop], function() arrange(troop) end)
  end
  cs.AddClick(window.take, function()
    taking = true
    arena:OnReqCopyBattleTroop(unpack(chosen))
  end)
  window:hear('arena_own_troops', function()
    -- Troops whose plan stays look as before.
    if taking then
      cs.CreateInstance('SYSInfoSystem'):AddUIMessageNotice(cs.Lan('SaveSuccess'), 0)
      taking = false
    end
    chosen = { unpack(system.own.plans) }
    show()
  end)
  for troop = 1, TROOPS do
    chosen[troop] = has_commander(troop - 1) and troop - 1 or 0
  end
  arena:GetPlayerTroopData(cs.GetRegionID(), cs.GetPlayerID())
  show()
end

return window
