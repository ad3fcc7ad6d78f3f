-- Whom a statue of the capital stands for. The golden one is the champion, the other one the second.
-- From the layout: outside, close_button, portrait, name, power, about, challenge.
local FIRST_TROOP = 1

local window = require 'script_window' (FULLSCREENUI.UI_TopCompetitorChampion)
local system = require 'system_single_arena'
local arena = cs.CreateInstance('SYSSingleArenaSystem')
local new_head = require 'head'
local head, champion

-- His first troop has come: the player arranges his own against it.
local function meet(region, player, troops)
  local troop = troops[FIRST_TROOP]
  if champion and player == champion.iPlayerId and troop then
    cs.SetTopTeamChampionData(player, region, FIRST_TROOP, troop.zhanli)
    cs.SetBuzhenDataHead(ESide.SIDE_Blue, troop.pname, troop.csvid, troop.zhanli, troop.cardskinid)
    cs.EnterBuzhenScene(EBattleType.EBT_TopTeam_Statue, player)
  end
end

local function call_out()
  if not cs.AsksBeforeOther(call_out) then
    arena:GetPlayerTroopData(champion.iRegionId, champion.iPlayerId)
  end
end

function window.Awake()
  head = new_head(window.portrait)
  window:closes_by(window.outside, window.close_button)
  cs.AddClick(window.challenge, call_out)
  window:hear('arena_troops', meet)
end

function window.Start(_, is_golden)
  local function show()
    champion = system.champions[is_golden == 1 and 1 or 2]
    cs.SetActive(window.portrait, champion ~= nil)
    cs.SetActive(window.challenge, champion ~= nil)
    cs.SetText(window.name, champion and champion.strName or '')
    cs.SetText(window.power, champion and cs.GetZhanliTitle(champion.iZhanli) or '')
    cs.SetText(window.about, cs.Lan(not champion and 'GlobalArena_Nobody' or is_golden == 1 and 'GlobalArena_First' or 'GlobalArena_Second'))
    if champion then
      head:SetData(champion.avatarInfo)
    end
  end
  window:hear('arena_champions', show)
  show()
  arena:RequestStatues()
end

return window
