-- Teams of three: those that gather for a camp, and the player's own with its seats. The client opens it for a level.
-- From the layout: beside, title, looking, levels, level, teams, team, nobody, strong, refresh, found, gathered, free, taken, portraits, leads,
-- names, roles, armies, powers, invites, send_aways, ends, leave, chat, hidden, waits, start, shut, inviting, beside_inviting, lists, list,
-- scroll, guests, guest, no_guest, shut_inviting.
local SEATS, FRIENDS, OTHERS = 3, 1, 2

local window = require 'script_window' (FULLSCREENUI.UI_GeneralTeam_Main)
local lists = require 'lists'
local head = require 'head'
local system = require 'system_general_team'
local bandits = require 'system_bandit'
local heads, levels, rows, tabs, guests = {}, {}, {}, {}, {}
local level, seat, list, second

local function is_ticked(box)
  return cs.GetComponent(box, 'UICheckBox').value
end

local function tick(box, on)
  local check = cs.GetComponent(box, 'UICheckBox')
  if check.value ~= on then
    check.value = on
  end
end

local function add_team(row, place)
  row.heads = {}
  row.holders = cs.GetChildrenSceneObject(cs.FindRecursive(row.all, 'heads'))
  local join = cs.FindRecursive(row.all, 'Join')
  cs.SetSceneObjectName(join, 'Join' .. place)
  cs.AddClick(join, function() system.ask(ETeamOperation.Join, row.team.iId) end)
end

local function show_team(row, team)
  row.team = team
  local name, asks = cs.FindObjects(row.all, 'name', 'UILabel', 'asks', 'UILabel')
  local members = lists.copy(team.kMembers)
  for i, member in ipairs(members) do
    if member.bIsCaptain then
      cs.SetText(name, cs.LanFormat('Team_Of', member.kPlayerBase.strName))
    end
    row.heads[i] = row.heads[i] or head(row.holders[i])
    row.heads[i]:SetData(member.kPlayerBase.avatarInfo)
  end
  for i, holder in ipairs(row.holders) do
    cs.SetActive(holder, i <= #members)
  end
  cs.SetText(asks, team.iZhanliLimit > 0 and cs.LanFormat('Team_Asks', cs.NumberInFull(team.iZhanliLimit)) or cs.Lan('Team_AsksNothing'))
end

-- The answer may be about the level that was chosen before.
local function show_teams()
  local fitting = {}
  for _, team in ipairs(system.teams) do
    fitting[#fitting + 1] = team.iLevel == level and team or nil
  end
  lists.fill(rows, window.teams, window.team, fitting, show_team, add_team)
  cs.SetActive(window.nobody, #system.teams == 0)
end

-- The list of a level's teams, where the player joins one or founds his own.
local function choose(id)
  local is_other = level ~= id
  level = id
  cs.SetText(window.title, cs.FindCsvItem('CSVLevel', level).strSectionName)
  for of, row in pairs(levels) do
    cs.SetActive(cs.FindRecursive(row, 'chosen'), of == id)
  end
  if is_other then
    show_teams()
  end
  system.ask(ETeamOperation.List, id)
end

local function show_levels()
  for _, camp in ipairs(bandits.camps()) do
    if not levels[camp.nLevel] then
      local row = cs.CloneUi(window.levels, window.level)
      levels[camp.nLevel] = row
      cs.SetSceneObjectName(row, 'Level' .. camp.nIndex)
      local name, power = cs.FindObjects(row, 'name', 'UILabel', 'power', 'UILabel')
      cs.SetText(name, cs.FindCsvItem('CSVLevel', camp.nLevel).strSectionName)
      cs.SetText(power, cs.NumberInFull(camp.nZhanli))
      cs.AddClick(row, function() choose(camp.nLevel) end)
    end
    cs.SetWidgetGray(levels[camp.nLevel], not bandits.is_open(camp))
  end
  cs.RepositionNow(window.levels)
end

local function show_seat(place)
  local member, is_captain = system.member(place - 1), system.is_captain()
  cs.SetActive(window.free[place], member == nil)
  cs.SetActive(window.taken[place], member ~= nil)
  cs.SetActive(window.invites[place], is_captain and (member == nil or member.isMercenary))
  cs.SetActive(window.send_aways[place], is_captain and member ~= nil and not member.bIsCaptain)
  if not member then
    return
  end
  local player, troop = member.kPlayerBase, member.bTroop and member.bTroop.abs
  heads[place] = heads[place] or head(window.portraits[place])
  heads[place]:SetData(player.avatarInfo)
  cs.SetActive(window.leads[place], member.bIsCaptain)
  cs.SetText(window.names[place], player.strName)
  cs.SetText(window.roles[place], cs.Lan(member.bIsCaptain and 'Team_Captain' or member.isMercenary and 'Team_Sellsword' or 'Team_Lord'))
  cs.SetText(window.powers[place], cs.NumberInFull(player.iZhanli))
  if troop then
    window.armies[place]:SetCards(troop.csvid, troop.cardskinid)
  end
end

local function show_time()
  if system.own then
    cs.SetText(window.ends, cs.LanFormat('Team_Ends', system.time_left()))
  end
end

local function draw()
  local team = system.own
  level = team and team.iLevel or level
  cs.SetText(window.title, cs.FindCsvItem('CSVLevel', level).strSectionName)
  cs.SetActive(window.looking, team == nil)
  cs.SetActive(window.gathered, team ~= nil)
  if not team then
    cs.SetActive(window.inviting, false)
    return choose(level)
  end
  for place = 1, SEATS do
    show_seat(place)
  end
  local is_captain = system.is_captain()
  cs.SetActive(window.start, is_captain)
  cs.SetActive(window.hidden, is_captain)
  tick(window.hidden, team.bIsSecret)
  cs.SetActive(window.waits, not is_captain)
  cs.SetGray(window.start, #system.members() < SEATS)
  show_time()
end

local function add_guest(row, place)
  local ask = cs.FindRecursive(row.all, 'Ask')
  cs.SetSceneObjectName(ask, 'Ask' .. place)
  cs.AddClick(ask, function()
    cs.CreateInstance('SYSBuzhen'):SendInvitePlayer(ETeamType.Bandits, row.player.server, row.player.id, seat)
    cs.SetActive(window.inviting, false)
  end)
end

local function show_guest(row, player)
  row.player = player
  local name, power = cs.FindObjects(row.all, 'name', 'UILabel', 'power', 'UILabel')
  cs.SetText(name, player.name)
  cs.SetText(power, cs.NumberInFull(player.power))
end

-- Whom to invite: friends, or others of about the player's power.
local function show_guests(players)
  lists.fill(guests, window.guests, window.guest, players, show_guest, add_guest)
  cs.SetActive(window.no_guest, #players == 0)
  cs.ResetScrollViewPosition(window.scroll)
end

local function turn_to(page)
  list = page
  for i, tab in ipairs(tabs) do
    cs.SetActive(cs.FindRecursive(tab, 'chosen'), i == page)
  end
  local players = {}
  if page == FRIENDS then
    for _, friend in ipairs(cs.GetMyFriendList(false) or {}) do
      players[#players + 1] = { id = friend.iPlayerID, server = friend.iServerID, name = friend.strName, power = friend.iZhanli }
    end
  else
    system.ask(ETeamOperation.Helpers)
  end
  show_guests(players)
end

local function show_others()
  if list == OTHERS then
    local players = {}
    for _, one in ipairs(system.helpers) do
      players[#players + 1] = { id = one.iPlayerId, server = one.iServerId, name = one.strName, power = one.iZhanli }
    end
    show_guests(players)
  end
end

local function add_tabs()
  for page, key in ipairs { 'Team_Friends', 'Team_Helpers' } do
    local tab = cs.CloneUi(window.lists, window.list)
    tabs[page] = tab
    cs.SetSceneObjectName(tab, 'List' .. page)
    cs.SetText(cs.FindObjects(tab, 'name', 'UILabel'), cs.Lan(key))
    cs.AddClick(tab, function() turn_to(page) end)
  end
  cs.RepositionNow(window.lists)
end

function window.Awake()
  window:closes_by(window.beside, window.shut)
  add_tabs()
  for place = 1, SEATS do
    cs.AddClick(window.invites[place], function()
      seat = place - 1
      cs.SetActive(window.inviting, true)
      turn_to(FRIENDS)
    end)
    cs.AddClick(window.send_aways[place], function() system.ask(ETeamOperation.SendAway, place - 1) end)
  end
  for _, button in ipairs { window.beside_inviting, window.shut_inviting } do
    cs.AddClick(button, function() cs.SetActive(window.inviting, false) end)
  end
  cs.AddClick(window.refresh, function() choose(level) end)
  cs.AddClick(window.found, function()
    system.ask(ETeamOperation.Found, level, is_ticked(window.strong) and cs.FindCsvItem('CSVLevel', level).nStandardZhanli or 0)
  end)
  cs.AddClick(window.leave, system.leave)
  cs.AddClick(window.chat, function() cs.ShowTeamFightChat() end)
  cs.AddClick(window.hidden, function() system.ask(ETeamOperation.Hide, system.own.bIsSecret and 0 or 1) end)
  cs.AddClick(window.start, function() system.ask(ETeamOperation.Start) end)
end

-- Without a level it shows the first camp's teams, or the player's own.
function window.Start(_, wanted)
  local first = bandits.camps()[1]
  if not first then
    return window:close()
  end
  level = wanted > 0 and wanted or first.nLevel
  show_levels()
  draw()

  -- Not before: the answer to leaving another team can come while this window opens.
  window:hear('team_changed', draw)
  window:hear('teams_listed', show_teams)
  window:hear('team_helpers', show_others)
end

function window.Update()
  if cs.GetServerTime() ~= second then
    second = cs.GetServerTime()
    show_time()
  end
end

return window
