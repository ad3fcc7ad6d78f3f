-- The hunt for the robbers of the season: who they are, their camps, and the quickest team. A camp leads to the teams.
-- From the layout: anchor, ground, boss, name, about, habit_icon, habit, season, happy, rows, row, ranking, best, best_heads, best_names, best_time.
local ROUNDS_A_SECOND, HELP = 4, 1012

local window = require 'script_window' (FULLSCREENUI.UI_Bandit)
local system = require 'system_bandit'
local teams = require 'system_general_team'
local lists = require 'lists'
local head = require 'head'
local show_icons = require 'reward_icons'
local bandits = cs.CreateInstance('SYSBanditSystem')
local camps, heads = {}, {}
local ranking_seen, second = 0, nil -- nothing is said about the quickest before the answer

local function add_camp(line, place)
  line.icons = {}
  line.go = cs.FindRecursive(line.all, 'Gather')
  cs.SetSceneObjectName(line.go, 'Gather' .. place)
  line.lock = cs.FindRecursive(line.all, 'lock')
  line.stars = cs.GetChildrenSceneObject(cs.FindRecursive(line.all, 'stars'))
  line.rewards = cs.FindRecursive(line.all, 'rewards')
  cs.AddClick(line.go, function() teams.gather(line.camp.nLevel) end)
end

local function show_camp(line, camp)
  line.camp = camp

  local level = cs.FindCsvItem('CSVLevel', camp.nLevel)
  local name, about, power, price = cs.FindObjects(line.all, 'name', 'UILabel', 'about', 'UILabel', 'power', 'UILabel', 'price', 'UILabel')
  cs.SetText(name, level.strSectionName)
  cs.SetText(about, level.strDesc)
  cs.SetText(power, cs.NumberInFull(camp.nZhanli))
  cs.SetText(price, 'x' .. system.price(level))
  cs.SetActive(line.go, system.is_open(camp))
  cs.SetActive(line.lock, not system.is_open(camp))
  for star = 1, #line.stars do
    cs.SetActive(line.stars[star], star <= system.stars(camp))
  end

  -- What the first victory brings, until it has been won.
  local rewards = system.stars(camp) == 0 and cs.FillMailAttachment(camp.nRewardMail) or {}
  show_icons(line.icons, line.rewards, { rewards[1], rewards[2], rewards[3] })
end

local function show_best()
  local rows = cs.CreateInstance('SYSRankingSystem'):GetRankItems(ERankType.ERT_Bandit)
  local first, team = rows and rows[0], bandits:GetTopRankTeam()
  cs.SetActive(window.best, team ~= nil)
  cs.SetActive(window.nobody, team == nil)
  if not team then
    return
  end
  local names = {}
  for place, holder in ipairs(window.best_heads) do
    local player = team[place - 1]
    cs.SetActive(holder, player ~= nil)
    if player then
      heads[place] = heads[place] or head(holder)
      heads[place]:SetData(player.avatarInfo)
      names[#names + 1] = player.strName
    end
  end
  cs.SetText(window.best_names, table.concat(names, cs.Lan('UI_Tip_And')))
  cs.SetText(window.best_time, first and math.floor(first.param2 / ROUNDS_A_SECOND) .. cs.Lan('UI_Second') or '')
end

local function show_time()
  local season = system.season()
  local left = season and math.max(0, season.uiSeasonEndTime - cs.GetServerTime()) or 0
  cs.SetText(window.season, season and cs.LanFormat('Bandit_Season', cs.FormatCountDown(left)) or '')
end

local function draw()
  local season = system.season()
  local theme = season and cs.FindCsvItem('CSVBanditTheme', season.iTheme)
  if not theme then
    return
  end
  cs.LoadUITextureColored(window.ground, theme.strBacgroundPath)
  cs.LoadUITextureColored(window.boss, theme.strBossTexPath)
  cs.SetText(window.name, theme.strBossName)
  cs.SetText(window.about, theme.strExplain)
  local habit = cs.FindCsvItem('CSVPassiveSkill', theme.nPassive)
  cs.LoadUITextureColored(window.habit_icon, habit.strIconName)
  cs.SetText(window.habit, habit.strDesc)
  cs.SetText(window.happy, cs.Lan(season.bIsHappy and 'Bandit_HappyNow' or 'Bandit_HappySoon'))
  lists.fill(camps, window.rows, window.row, system.camps(), show_camp, add_camp)
  show_time()
end

function window.Awake()
  local title = cs.AddTitleToPanel(window.anchor, ERewardType.RT_Junling, ERewardType.RT_Money, ERewardType.RT_CardSoul,
    0, false, false, 0, 0, 0, false, '')
  title:SetTitleText(cs.Lan('Window_UI_Bandit'))
  cs.AddAnchorButtomToPanel(window.anchor, HELP):SetContent(cs.Lan('Bandit_Hint'))
  cs.AddClick(window.ranking, function() cs.ShowScriptUi(FULLSCREENUI.UI_Ranking, false, ERankType.ERT_Bandit) end)
  window:hear('bandits_changed', draw)
  system.ask()
  bandits:ReqRankingListData()
  draw()
end

-- After a battle the window comes back, and so does that of the team.
function window.Start()
  if teams.own then
    teams.show()
  end
end

function window.Update()
  if cs.GetServerTime() ~= second then
    second = cs.GetServerTime()
    show_time()
  end
  if cs.GetDataDirtyFlag(DataTypeIndex.DTI_BanditRankingList) ~= ranking_seen then
    ranking_seen = cs.GetDataDirtyFlag(DataTypeIndex.DTI_BanditRankingList)
    show_best()
  end
end

return window
