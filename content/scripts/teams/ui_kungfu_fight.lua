-- One run of the kungfu mode: its ticket, the draft, the troops, the search, the opponent, and the chest.
-- From the layout: a box for each page (enter, draft, arms, ready, search, meet, over), and what stands in them.
local CHOICES = 3

local window = require 'script_window' (FULLSCREENUI.UI_Kungfu_Fight)
local system = require 'system_kungfu'
local lists = require 'lists'
local show_icons = require 'reward_icons'
local kungfu = cs.CreateInstance('SYSKungfuSystem')
local settings = cs.FindCsvItem('CSVKungfuConf', 1)
local pages = { 'enter', 'draft', 'arms', 'ready', 'search', 'meet', 'over' }
local cards, gifts, faces = {}, {}, {}
local offered, ends, drafts, is_drafted

-- Fights won and lost in this run.
local function results(own)
  local won, lost = 0, 0
  for _, fail in ipairs(lists.copy(own.kCurrentFail)) do
    if fail == 0 then
      won = won + 1
    else
      lost = lost + 1
    end
  end
  return won, lost
end

local function show_page(name, heading)
  for _, page in ipairs(pages) do
    cs.SetActive(window[page], page == name)
  end
  cs.SetText(window.heading, heading)
end

local function ask(operation, number)
  kungfu:SendRunRequest(operation, number or 0)
end

local function diamonds_in(chest)
  for _, gift in ipairs(cs.FillMailAttachment(chest.iRewardMail)) do
    if gift.eType == ERewardType.RT_Money then
      return gift.nCount
    end
  end
  return 0
end

local function show_enter(own)
  local tickets = cs.GetCsvList('CSVKungfuTicket')
  local price = tickets[own.iChallCount + 1] and tickets[own.iChallCount + 1].iNormalEntrance or 0
  show_page('enter', cs.Lan('Kungfu_NewRun'))
  cs.SetText(window.tickets, cs.LanFormat('Kungfu_Tickets', own.iChallCount, #tickets))
  cs.SetActive(window.price, price > 0)
  cs.SetText(window.price_text, cs.NumberInFull(price))
  cs.GetComponent(window.enter_button, 'UIGoKey').pays = price > 0
  cs.SetWidgetGray(window.enter_button, own.iChallCount >= #tickets)
end

local function show_draft(own)
  offered = lists.copy(own.kWarriorCardToChoose)
  local picked = own.kPickedCards and #own.kPickedCards or 0
  show_page('draft', cs.LanFormat('Kungfu_PickGeneral', picked + 1, settings.iWarriorNum))
  for choice = 1, CHOICES do
    if not cards[choice] then
      local made = cs.LoadUIResources('Prefab/UIBigCard_Prefab')
      cs.SetParent(made, window.cards[choice])
      cards[choice] = cs.GetComponent(made, 'UIRemoteCard')
      cs.AddClick(made, function() cs.ShowKungfuCardTip(offered[choice]) end)
    end
    cards[choice]:SetReomoteCard(cs.CreateCard(offered[choice]), nil, nil, EBigCardDisplayType.DT_Big)
  end
  window.drafted:SetCards(own.kPickedCards, nil)
end

local function show_arms(own)
  offered = lists.copy(own.kWeaponCardToChoose)
  local picked = own.kPickedWeapons and #own.kPickedWeapons or 0
  show_page('arms', cs.LanFormat('Kungfu_PickWeapon', picked + 1, settings.iWeaponNum))
  for choice = 1, CHOICES do
    local weapon, row = cs.CreateMagicWeapon(offered[choice]), cs.FindCsvItem('CSVKungfuWeaponCard', offered[choice])
    local skill = cs.FindCsvItem('CSVPassiveSkill', row.iPassive)
    cs.LoadUITextureColored(window.weapon_icons[choice], row.strSprite)
    cs.SetText(window.weapon_names[choice], weapon:GetName())
    cs.SetText(window.weapon_force[choice], cs.NumberInFull(weapon:GetBaseAttr(0)))
    cs.SetText(window.weapon_wit[choice], cs.NumberInFull(weapon:GetBaseAttr(1)))
    cs.SetText(window.weapon_troops[choice], cs.NumberInFull(weapon:GetBaseAttr(2)))
    cs.SetText(window.weapon_skills[choice], skill and skill.strName .. cs.Lan('Colon') .. skill.strDesc or '')
  end
end

local function show_ready(own)
  show_page('ready', cs.Lan('Kungfu_Ready'))
  window.commanders:SetCards(kungfu:GetCommanders(), nil)
  cs.SetText(window.power, cs.NumberInFull(own.iZhanli))
  cs.SetText(window.hint, cs.LanFormat('Kungfu_RunEnds', settings.iMaxWin + 1))
end

local function show_side(place, side, generals)
  faces[place] = faces[place] or cs.GetPlayerAvatarIcon(window.faces[place])
  faces[place]:SetData(side.avatarInfo)
  local won, lost = results(side)
  cs.SetText(window.names[place], side.strName)
  cs.SetText(window.powers[place], cs.NumberInFull(side.iZhanli))
  cs.SetText(window.scores[place], cs.LanFormat('Kungfu_Result', won, lost))
  window.armies[place]:SetCards(generals, nil)
end

local function show_meeting(own, room)
  local mine, theirs = system.sides()
  show_page('meet', cs.Lan(room.iRoomState == KungfuRoomStage.Forms and 'Kungfu_TimeToForm' or 'Kungfu_Found'))
  show_side(1, mine, kungfu:GetCommanders())
  show_side(2, theirs, own.kWarriorCardToLook)
  cs.SetActive(window.form_button, room.iRoomState == KungfuRoomStage.Forms)
end

local function show_chest(won, lost)
  local chest = cs.FindCsvItem('CSVKungfuChest', won)
  show_page('over', cs.Lan('Kungfu_Over'))
  cs.SetText(window.level, chest.strTitle)
  cs.SetText(window.result, cs.LanFormat('Kungfu_Result', won, lost))
  cs.LoadUITextureColored(window.chest_top, chest.strBoxIconTop)
  cs.LoadUITextureColored(window.chest_bottom, chest.strBoxIconBottom)
  show_icons(gifts, window.gifts, cs.FillMailAttachment(chest.iRewardMail))
end

local function show()
  local info = system.info
  if not info then
    return
  end
  local own, room = info.kMySelf, info.kRoom
  local won, lost = results(own)
  local is_running = own.iState >= KungfuStage.Ready
  cs.SetActive(cs.GetSceneObject(window.marks), is_running)
  cs.SetText(window.wins, is_running and kungfu:GetLevelName(won) or '')
  if is_running then
    local last = own.kCurrentFail and own.kCurrentFail[#own.kCurrentFail - 1]
    window.marks:SetData(won, lost, system.is_new == true and last == 1)
    system.is_new = system.is_new and not cs.IsActive(window.root)
  end
  ends = own.iPlayerStateEndTime
  is_drafted = own.iState == KungfuStage.Ready and (is_drafted or drafts)
  drafts = own.iState == KungfuStage.PicksWeapons
  if own.iState == KungfuStage.PicksCards then
    show_draft(own)
  elseif own.iState == KungfuStage.PicksWeapons then
    show_arms(own)
  elseif own.iState == KungfuStage.Ready then
    show_ready(own)
  elseif own.iState == KungfuStage.Searches then
    show_page('search', cs.Lan('Kungfu_Ready'))
  elseif own.iState == KungfuStage.Meets and room then
    show_meeting(own, room)
  elseif own.iState == KungfuStage.Over then
    show_chest(won, lost)
  else
    show_enter(own)
  end
end

-- The panel belongs to the lobby, which shows it again; opened as a window it ends.
function window:close()
  if system.info and system.info.kMySelf.iState == KungfuStage.Searches then
    ask(KUNGFU_EVENT_TTYPE.EK_STOP_SEARCH)
  end
  if cs.IsScriptUIOpen(FULLSCREENUI.UI_Kungfu_Fight) then
    cs.HideUI(FULLSCREENUI.UI_Kungfu_Fight)
  else
    cs.SetActive(window.root, false)
  end
end

function window.Awake(root)
  window.root = root
  window:closes_by(window.close_button)
  cs.SetText(window.rules, cs.Lan('Kungfu_Rules'))
  -- A player who pays for a run should know what he may win.
  for title, prize in ipairs(window.prizes) do
    local chests = cs.GetCsvList('CSVKungfuChest', 'iTitle', title)
    cs.SetText(prize, cs.LanFormat('Kungfu_Prize', cs.NumberInFull(diamonds_in(chests[1])), cs.NumberInFull(diamonds_in(chests[#chests]))))
  end
  cs.AddClick(window.enter_button, function() ask(KUNGFU_EVENT_TTYPE.EK_ENTER) end)
  for choice = 1, CHOICES do
    cs.AddClick(window.pick_card[choice], function() ask(KUNGFU_EVENT_TTYPE.EK_PICK_CARD, offered[choice]) end)
    cs.AddClick(window.pick_weapon[choice], function() ask(KUNGFU_EVENT_TTYPE.EK_PICK_WEAPON, offered[choice]) end)
  end
  cs.AddClick(window.troops_button, function()
    if not is_drafted then
      return cs.ShowKungfuBudui()
    end
    -- Saving the first troops of a draft leads on to their formation.
    is_drafted = false
    kungfu:SetAutoEnterBuzhen(true)
    cs.CreateInstance('UIManager'):ShowUI(FULLSCREENUI.UI_Kungfu_Budui, FULLSCREENUI.UI_Kungfu_Fight, 0)
  end)
  cs.AddClick(window.search_button, function() ask(KUNGFU_EVENT_TTYPE.EK_SEARCH) end)
  cs.AddClick(window.stop_button, function() ask(KUNGFU_EVENT_TTYPE.EK_STOP_SEARCH) end)
  cs.AddClick(window.form_button, system.form_up)
  cs.AddClick(window.open_button, function() ask(KUNGFU_EVENT_TTYPE.EK_REWARD) end)
  window:hear('kungfu_changed', show)
end

window.OnEnable = show

function window.Update()
  local left = ends and tostring(cs.GetServerDeltaTime(ends)) or ''
  cs.SetText(window.countdown, left)
  cs.SetText(window.meet_time, left)
end

return window
