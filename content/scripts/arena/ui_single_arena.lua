-- The grand arena: the matches of a division stage by stage, and everything that can be done around one of them.
-- From the layout: anchor, tabs, tab_marks, cards, empty, phase, own, view, heading, score, portraits, names, powers, crowds, bets,
-- cheers, follows, follow_marks, rounds, watchers, watching, talk, silence, line, send, troops, stakes_button, champions_button, best,
-- stakes, close_stakes, left, more_bets, more_cheers, rows, row, nothing, champions, close_champions, busts, honours.
local PLAY_OFFS, PLAY_OFF_PHASE = 2, 4
local FIRST_CARD = { { 1, 5, 7 }, { 5, 7 } } -- of each stage, in the divisions and in the play-offs
local SECONDS_BETWEEN_NEWS = 15
local CARD_ROUNDS = 3

local window = require 'script_window' (FULLSCREENUI.UI_SingleArena_Panel)
local system = require 'system_single_arena'
local lists = require 'lists'
local head = require 'head'
local arena = cs.CreateInstance('SYSSingleArenaSystem')
local heads, watching_heads, champion_heads, rows = {}, {}, {}, {}
local division, stage, place
local since_news, shown_second = 0, nil
local is_waiting = false -- which match to begin with depends on the hour, which comes with the answer

local function first_cards(of)
  return FIRST_CARD[of == PLAY_OFFS and 2 or 1]
end

local function chosen_match()
  return division and stage and system.matches(division, stage)[place + 1]
end

local function name_of(player)
  return player.iPlayerId == cs.GetPlayerID() and '[fed655]' .. player.strName .. '[-]' or player.strName
end

-- Without a match it is a place that somebody has yet to win.
local function show_card(card, match)
  local home, away, home_won, away_won = cs.FindObjects(
    card, 'home', 'UILabel', 'away', 'UILabel', 'home_won', 'UILabel', 'away_won', 'UILabel')
  cs.SetActive(cs.FindRecursive(card, 'open'), match == nil)
  cs.SetText(home, match and name_of(system.player(division, match, 0)) or '')
  cs.SetText(away, match and name_of(system.player(division, match, 1)) or '')
  cs.SetText(home_won, match and match.nCurrRound > 0 and tostring(system.rounds_won(match, 0)) or '')
  cs.SetText(away_won, match and match.nCurrRound > 0 and tostring(system.rounds_won(match, 1)) or '')
end

local function show_match()
  local match = chosen_match()
  cs.SetActive(window.view, match ~= nil)
  if not match then
    return
  end
  cs.SetText(window.heading, cs.LanFormat('GlobalArena_Match', cs.Lan('GlobalArena_Division' .. division), stage + 1, place + 1))
  cs.SetText(window.score, system.rounds_won(match, 0) .. ' : ' .. system.rounds_won(match, 1))
  for side = 0, 1 do
    local player = system.player(division, match, side)
    heads[side]:SetData(player.avatarInfo)
    cs.SetText(window.names[side + 1], name_of(player))
    cs.SetText(window.powers[side + 1], cs.GetZhanliTitle(player.iZhanli))
    cs.SetActive(window.follow_marks[side + 1], system.follows[player.iPlayerId] == true)
    cs.SetActive(window.bets[side + 1], match.nCurrRound == 0)
    cs.SetActive(window.cheers[side + 1], match.nCurrRound == 0)
  end
  for round = 1, CARD_ROUNDS do
    cs.SetActive(window.rounds[round], round <= match.nCurrRound)
  end
end

local function show_talk()
  cs.SetText(window.talk, table.concat(system.talk, '\n'))
  cs.SetActive(window.silence, #system.talk == 0)
end

local function ask_detail()
  if chosen_match() then
    arena:GetMatchInfoData(division, stage, place)
  end
end

local function choose(new_division, new_stage, new_place)
  division, stage, place, is_waiting = new_division, new_stage, new_place, false
  if chosen_match() then
    system.talk = {}
    show_talk()
    arena:GetMatchResult(division, stage, place)
    arena:OnRegisterChat(division, place)
    arena:OnGetBetInfo()
    ask_detail()
  end
  window.refresh()
end

-- The newest stage that has been drawn.
local function newest_stage(of)
  for number = #first_cards(of) - 1, 0, -1 do
    if arena:MatchDataExist(of, number) then
      return number
    end
  end
end

local function show_standing()
  local standing, now = system.standing, cs.GetServerTime()
  if not standing.is_told then
    return
  end
  local are_open = system.are_bets_open()
  local left = math.max(0, (are_open and standing.closing or standing.finish) - now)
  local key = standing.phase == 0 and 'GlobalArena_Seats' or are_open and 'GlobalArena_Open' or 'GlobalArena_Rounds'
  cs.SetText(window.phase, cs.LanFormat(key, string.format('%d:%02d', math.floor(left / 60), left % 60)))
  cs.SetText(window.own, standing.rank > 0 and system.is_out() and cs.Lan('GlobalArena_Out')
    or standing.rank > 0 and cs.LanFormat('GlobalArena_Seat', standing.rank, standing.seats)
    or cs.Lan(standing.is_ready and 'GlobalArena_Ready' or 'GlobalArena_NotReady'))
end

function window.refresh()
  if not chosen_match() then
    -- A match that was chosen has gone with its arena, and the next one begins in the divisions.
    division = not stage and division or (system.standing.phase >= PLAY_OFF_PHASE and PLAY_OFFS) or 0
    stage, place = newest_stage(division), 0
    if stage and not is_waiting then
      return choose(division, stage, place)
    end
  end
  for tab, mark in ipairs(window.tab_marks) do
    cs.SetActive(mark, tab - 1 == division)
  end
  local is_drawn, last = arena:MatchDataExist(division, 0), #first_cards(division)
  for _, card in ipairs(window.cards) do
    cs.SetActive(card, false)
  end
  for number, first in ipairs(first_cards(division)) do
    local matches = system.matches(division, number - 1)
    for position = 1, 2 ^ (last - number) do
      local card, match = window.cards[first + position - 1], matches[position]
      cs.SetActive(card, is_drawn)
      show_card(card, match)
      cs.SetActive(cs.FindRecursive(card, 'chosen'), match ~= nil and number - 1 == stage and position - 1 == place)
      cs.SetClick(card, function()
        if match then
          choose(division, number - 1, position - 1)
        end
      end)
    end
  end
  cs.SetActive(window.empty, system.standing.is_told and not is_drawn)
  show_standing()
  show_match()
end

local function show_detail(detail)
  if detail.nDivisionIdx ~= division or detail.nMatchStage ~= stage or detail.nMatchIdx ~= place then
    return
  end
  for side = 1, 2 do
    cs.SetText(window.crowds[side], cs.LanFormat('GlobalArena_Crowd', detail.nBetCount[side - 1], detail.nCheerCount[side - 1]))
  end
  local settings, present = system.settings(), lists.copy(detail.kWachters)
  for position, holder in ipairs(window.watchers) do
    local watcher = present[position]
    cs.SetActive(holder, watcher ~= nil)
    if watcher then
      local border = 0
      for rank = 0, #settings.nWarchersPower - 1 do
        border = watcher.iZhanli >= settings.nWarchersPower[rank] and rank or border
      end
      cs.LoadUITextureColored(cs.GetComponent(cs.FindRecursive(holder, 'border'), 'UIPicture'), settings.strWarchersBorder[border])
      watching_heads[position]:SetData(watcher.avatarInfo)
    end
  end
  cs.SetText(window.watching, cs.LanFormat('GlobalArena_Watching', #present))
end

-- Asks first, since it costs something: the stake, or gems for another bet or cheer.
local function buy(bought, limit, question, run)
  if bought >= limit then
    return cs.LuaShowMessageUI(cs.Lan('UI_Holiday21'))
  end
  cs.ShowConfirmBox {
    content = cs.LanFormat(question, system.settings().nDiamondPerCheerCount),
    confirm = function() run(arena, 1) end,
  }
end

local function buy_bet()
  buy(system.counts.bought_bets, system.settings().nBuyBetLimit, 'GlobalArena_BuyBet', arena.OnBuyBetTimes)
end

local function buy_cheer()
  buy(system.counts.bought_cheers, system.settings().nBuyCheerLimit, 'GlobalArena_BuyCheer', arena.OnBuyCheerTimes)
end

-- The reason why the player can't bet on a side of the match; nothing where he can.
local function refusal(side)
  for other = 0, 1 do
    if system.player(division, chosen_match(), other).iPlayerId == cs.GetPlayerID() then
      return 'GlobalArena_OwnMatch'
    end
  end
  for _, stake in ipairs(system.bets) do
    local of, at, number, on, amount = unpack(lists.copy(stake))
    if of == division and at == stage and number == place and amount > 0 then
      return on ~= side and 'GlobalArena_OtherSide' or amount >= system.settings().nLimitBetTimes and 'GlobalArena_MostBets' or nil
    end
  end
end

local function bet(side)
  local reason = refusal(side)
  if reason then
    return cs.LuaShowMessageUI(cs.Lan(reason))
  end
  if system.counts.bets <= 0 then
    return buy_bet()
  end
  local stake, of, at, number = system.settings().arrResourcePerBet, division, stage, place
  local player = system.player(of, chosen_match(), side)
  cs.ShowConfirmBox {
    content = cs.LanFormat('GlobalArena_BetQuestion', cs.NumberInFull(stake[2]), cs.GetResourceName(stake[0], stake[1]),
      player.strName, system.counts.bets),
    confirm = function()
      -- The next stage may have brought others to this place.
      local match = newest_stage(of) == at and system.matches(of, at)[number + 1]
      if not match or system.player(of, match, side).iPlayerId ~= player.iPlayerId then
        return cs.LuaShowMessageUI(cs.Lan('Refused_OpponentChanged'))
      end
      arena:OnBet(of, number, side)
    end,
  }
end

local function cheer(side)
  if system.counts.cheers <= 0 then
    return buy_cheer()
  end
  arena:OnCheer(division, place, side)
end

local function show_stake(line, told)
  local row = line.all
  local of, at, number, side, amount, state = unpack(lists.copy(told))
  local match = system.matches(of, at)[number + 1]
  cs.SetActive(row, match ~= nil)
  if not match then
    return
  end
  local title, result = cs.FindObjects(row, 'title', 'UILabel', 'result', 'UILabel')
  local take = cs.FindRecursive(row, 'Take')
  local player = system.player(of, match, side)
  cs.SetText(title, cs.LanFormat(amount < 0 and 'GlobalArena_Cheered' or 'GlobalArena_Betted', math.abs(amount), player.strName))
  cs.SetText(result, cs.Lan('GlobalArena_Stake' .. state))
  cs.SetActive(cs.GetSceneObject(result), state ~= EGlobalArenaStake.Won)
  cs.SetActive(take, state == EGlobalArenaStake.Won)
  cs.SetClick(take, function()
    if amount < 0 then
      arena:OnGetBetBox(of, at, number)
    else
      arena:OnGetBetReward(of, at, number)
    end
  end)
end

local function show_stakes()
  cs.SetText(window.left, cs.LanFormat('GlobalArena_Left', system.counts.bets, system.counts.cheers))
  lists.fill(rows, window.rows, window.row, system.bets, show_stake)
  cs.SetActive(window.nothing, #system.bets == 0)
end

local function show_champions()
  for position, champion in ipairs(system.champions) do
    champion_heads[position]:SetData(champion.avatarInfo)
    cs.SetText(window.honours[position], champion.strName .. '\n' .. cs.GetZhanliTitle(champion.iZhanli))
  end
end

local function add_side(side)
  heads[side] = head(window.portraits[side + 1])
  local function player() return system.player(division, chosen_match(), side) end
  cs.AddClick(window.portraits[side + 1], function()
    cs.ShowScriptUi(FULLSCREENUI.UI_SingleArenaTroop_Panel, false, player().iRegionId, player().iPlayerId, player().strName)
  end)
  cs.AddClick(window.bets[side + 1], function() bet(side) end)
  cs.AddClick(window.cheers[side + 1], function() cheer(side) end)
  cs.AddClick(window.follows[side + 1], function()
    local one = player()
    arena:OnGetFocusList(system.follows[one.iPlayerId] and EGlobalArenaFollow.Remove or EGlobalArenaFollow.Add, one.iRegionId, one.iPlayerId)
  end)
end

local function send()
  local input = cs.GetComponent(window.line, 'UITextInput')
  if input.value == '' then
    cs.LuaShowMessageUI(cs.Lan('Chat_EmptyInput'))
  elseif chosen_match() then
    arena:OnSendChatMsgForLua(input.value, division, stage, place)
    input.value = ''
  end
end

function window.Awake()
  local title = cs.AddTitleToPanel(window.anchor, ERewardType.RT_Junling, ERewardType.RT_Money, ERewardType.RT_CardSoul,
    0, false, false, 0, 0, 0, false, '')
  title:SetTitleText(cs.Lan('Window_UI_SingleArena_Panel'))
  system.is_watching = false
  add_side(0)
  add_side(1)
  for position, holder in ipairs(window.watchers) do
    watching_heads[position] = head(cs.FindRecursive(holder, 'head'))
  end
  for position, holder in ipairs(window.busts) do
    champion_heads[position] = head(holder)
  end
  for position, tab in ipairs(window.tabs) do
    cs.AddClick(tab, function()
      choose(position - 1, newest_stage(position - 1), 0)
    end)
  end
  for round, button in ipairs(window.rounds) do
    cs.AddClick(button, function() arena:GetBattleRecord(chosen_match().kMatchResults[round - 1].strBattleId) end)
  end
  cs.AddClick(window.send, send)
  cs.AddUIInputSubmitDelegate(window.line, send)
  cs.AddClick(window.best, function() arena:GetRecommand() end)
  cs.AddClick(window.troops, function() cs.ShowScriptUi(FULLSCREENUI.UI_SingleArenaPrepare_Panel) end)
  cs.AddClick(window.stakes_button, function()
    cs.SetActive(window.stakes, true)
    arena:OnGetBetInfo()
  end)
  cs.AddClick(window.close_stakes, function() cs.SetActive(window.stakes, false) end)
  cs.AddClick(window.more_bets, buy_bet)
  cs.AddClick(window.more_cheers, buy_cheer)
  cs.AddClick(window.champions_button, function()
    cs.SetActive(window.champions, true)
    arena:RequestStatues()
  end)
  cs.AddClick(window.close_champions, function() cs.SetActive(window.champions, false) end)

  window:hear('arena_changed', function()
    if is_waiting then
      division, is_waiting = nil, false
    end
    window.refresh()
  end)
  window:hear('arena_detail', show_detail)
  window:hear('arena_bets', show_stakes)
  window:hear('arena_champions', show_champions)
  window:hear('arena_talk', show_talk)
  window:hear('arena_recommended', function(of, number)
    local newest = newest_stage(of)
    if of == division and newest == stage and number == place then
      cs.LuaShowMessageUI(cs.Lan('GlobalArena_BestShown'))
    else
      choose(of, newest, number)
    end
  end)
  arena:GetRankInfo()
  arena:OnGetFocusList(0, 0, 0)

  -- The match that is shown meanwhile may have gone with its arena: nothing is asked about it.
  is_waiting = true
  window.refresh()
end

function window.Update(_, delta)
  since_news = since_news + delta
  if since_news > SECONDS_BETWEEN_NEWS then
    since_news = 0
    arena:GetRankInfo()
    ask_detail()
  end
  if cs.GetServerTime() ~= shown_second then
    shown_second = cs.GetServerTime()
    show_standing()
  end
end

-- A player who watches a battle can still talk to those around it.
local forget_hooks = window.OnDestroy
function window.OnDestroy()
  forget_hooks()
  if not system.is_watching then
    arena:OnCancelRegisterChat()
  end
end

return window
