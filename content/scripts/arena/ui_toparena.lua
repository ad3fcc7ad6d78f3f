-- The top arena: the player's score and title, the season's favoured generals, and the ways into a fight.
-- From the layout: anchor, figure, frame, title, score, coming, best, season, wins, first, theme, favoured, find, defence,
-- records_button, rewards_button, ranking_button, records, rewards.
local window = require 'script_window' (FULLSCREENUI.UI_TopArena_Info)
local arena = cs.CreateInstance('SYSTopArenaSystem')
local drawn

local function notice(key)
  cs.CreateInstance('SYSInfoSystem'):AddUIMessageNotice(cs.Lan(key), 0)
end

-- The title after the reached one; the table lists them from the lowest up.
local function next_title(score)
  for _, row in ipairs(cs.GetCsvList('CSVTopArenaTitle')) do
    if row.nScore > score then
      return row
    end
  end
end

local function show(state)
  local title, coming = arena:GetCSVTopArenaTitleItemByScore(state.iMyScore), next_title(state.iMyScore)
  cs.LoadUITextureColored(window.frame, title.strKuang)
  cs.SetText(window.title, title.strName)
  cs.SetText(window.score, cs.NumberInFull(state.iMyScore))
  cs.SetText(window.coming, coming and cs.LanFormat('TopArena_Next', coming.strName, cs.NumberInFull(coming.nScore - state.iMyScore)) or '')
  cs.SetText(window.best, cs.LanFormat('TopArena_Best', cs.NumberInFull(state.iMaxScore), cs.NumberInFull(state.iHistoryMaxScore)))
  cs.SetText(window.season, arena:GetSeasonTime())
  cs.SetText(window.wins, cs.LanFormat('TopArena_Wins', state.iDailyWin, state.iContinueWin))
  cs.SetText(window.first, cs.Lan(state.bFirstReward and 'TopArena_Chests' or 'TopArena_First'))
  cs.SetText(window.theme, cs.LanFormat('TopArena_Favoured', arena:GetFavour()))
  window.favoured:SetCards(arena:GetFavouredCards())
  cs.BindPromptForButton(window.records_button, arena:HasNewRecords())
  cs.BindPromptForButton(window.rewards_button, arena:HasRewards())
  if state.bIsNewSeason then
    notice('TopArena_NewSeason')
    arena:ReqHaveOpenNewSeasonNotify()
  end
end

local function arrange_defence()
  if cs.AsksBeforeOther(arrange_defence) then
    return
  end
  arena:InitDefendTroop()
  arena:SetBuzhenMode(ETopArenaBuzhenMode.EM_Defence)
  cs.EnterBuzhenScene(EBattleType.EBT_TopArena, 0, false, false, true)
end

function window.Awake()
  local title = cs.AddTitleToPanel(
    window.anchor, ERewardType.RG_NORMAL, ERewardType.RT_Money, ERewardType.RT_CardSoul,
    0, false, false, ENormalRewardType.RNT_TOPARENA_CHANCE, 0, 0, false, '')
  title:SetTitleText(cs.Lan('Window_UI_TopArena_Info'))
  cs.LoadUITextureColored(window.figure, 'UI/Players/figure' .. arena:GetFigure())
  cs.AddClick(window.find, function() arena:ReqFindTarget() end)
  cs.AddClick(window.defence, arrange_defence)
  cs.AddClick(window.records_button, function() cs.SetActive(window.records, true) end)
  cs.AddClick(window.rewards_button, function() cs.SetActive(window.rewards, true) end)
  cs.AddClick(window.ranking_button, function() cs.ShowScriptUi(FULLSCREENUI.UI_Ranking, false, ERankType.ERT_TopArena) end)
  cs.SetActive(window.ranking_button, cs.HasWindow(FULLSCREENUI.UI_Ranking))
  arena:ReqInfo()
end

function window.Update()
  local counter, state = cs.GetDataDirtyFlag(DataTypeIndex.DTI_TopArenaAesst), arena:GetSCTopArenaData()
  if state and counter ~= drawn then
    drawn = counter
    show(state)
  end
end

return window
