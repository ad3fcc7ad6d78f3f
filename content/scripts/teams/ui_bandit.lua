-- The hunt for the robbers of the season: who they are, their camps, and the quickest team. A camp leads to the teams.
-- From the layout: anchor, ground, boss, name, about, habit_icon, habit, season, happy, rows, row, ranking, best, best_heads, best_names, best_time.
local UI_BANDIT, UI_RANKING = 152, 40
local RT_MONEY, RT_ORDERS, RT_SOULS = 5, 3, 2
local ERT_BANDIT, DTI_BANDIT_RANKING = 5001, 127
local ROUNDS_A_SECOND, HELP = 4, 1012
local MOST_REWARDS, WITH_TIP, TIP_BELOW = 3, 1, 0

local window = require 'script_window' (UI_BANDIT)
local system = require 'system_bandit'
local teams = require 'system_general_team'
local bandits = cs.CreateInstance('SYSBanditSystem')
local camps, heads = {}, {}
local ranking_seen, second

local function show_camp(place, camp)
  local line = camps[place]
  if not line then
    line = { all = cs.CloneUi(window.rows, window.row), icons = {} }
    camps[place] = line
    line.go = cs.FindRecursive(line.all, 'Gather')
    cs.SetSceneObjectName(line.go, 'Gather' .. place)
    line.lock = cs.FindRecursive(line.all, 'lock')
    line.stars = cs.GetChildrenSceneObject(cs.FindRecursive(line.all, 'stars'))
    line.rewards = cs.FindRecursive(line.all, 'rewards')
    cs.AddClick(line.go, function() cs.ShowGeneralTeamMainUI(line.camp.nLevel, 0, cs.GetUIObject(UI_BANDIT)) end)
  end
  line.camp = camp

  local level = cs.FindCsvItem('CSVLevel', camp.nLevel)
  local name, about, power, price = cs.FindObjects(line.all, 'name', 'UILabel', 'about', 'UILabel', 'power', 'UILabel', 'price', 'UILabel')
  cs.SetText(name, level.strSectionName)
  cs.SetText(about, level.strDesc)
  cs.SetText(power, tostring(camp.nZhanli))
  cs.SetText(price, 'x' .. system.price(level))
  cs.SetActive(line.go, system.is_open(camp))
  cs.SetActive(line.lock, not system.is_open(camp))
  for star = 1, #line.stars do
    cs.SetActive(line.stars[star], star <= system.stars(camp))
  end

  -- What the first victory brings, until it has been won.
  local rewards = system.stars(camp) == 0 and cs.FillMailAttachment(camp.nRewardMail) or {}
  for i = 1, MOST_REWARDS do
    if rewards[i] and not line.icons[i] then
      line.icons[i] = cs.GetResIcon()
      cs.SetParent(line.icons[i].Owner, line.rewards)
      line.icons[i]:SetTipForLua(WITH_TIP, TIP_BELOW)
    end
    if line.icons[i] then
      cs.SetActive(line.icons[i].Owner, rewards[i] ~= nil)
      if rewards[i] then
        line.icons[i]:SetResData(rewards[i])
      end
    end
  end
  cs.RepositionNow(line.rewards)
end

local function show_best()
  local rows = cs.CreateInstance('SYSRankingSystem'):GetRankItems(ERT_BANDIT)
  local first, team = rows and #rows > 0 and rows[1] or nil, bandits:GetTopRankTeam()
  cs.SetActive(window.best, team ~= nil)
  cs.SetActive(window.nobody, team == nil)
  if not team then
    return
  end
  local names = {}
  for place, holder in ipairs(window.best_heads) do
    local player = place <= #team and team[place] or nil
    cs.SetActive(holder, player ~= nil)
    if player then
      heads[place] = heads[place] or cs.GetPlayerAvatarIcon(holder)
      heads[place]:EnableCollider(false)
      heads[place]:SetData(player.avatarInfo)
      names[#names + 1] = player.strName
    end
  end
  cs.SetText(window.best_names, table.concat(names, ', '))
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
  for place, camp in ipairs(system.camps()) do
    show_camp(place, camp)
  end
  cs.RepositionNow(window.rows)
  show_time()
end

function window.Awake()
  local title = cs.AddTitleToPanel(window.anchor, RT_ORDERS, RT_MONEY, RT_SOULS, 0, false, false, 0, 0, 0, false, '')
  title:SetTitleText(cs.Lan('Window_UI_Bandit'))
  cs.AddAnchorButtomToPanel(window.anchor, HELP):SetContent(cs.Lan('Bandit_Hint'))
  cs.AddClick(window.ranking, function() cs.ShowScriptUi(UI_RANKING, false, ERT_BANDIT) end)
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
  if cs.GetDataDirtyFlag(DTI_BANDIT_RANKING) ~= ranking_seen then
    ranking_seen = cs.GetDataDirtyFlag(DTI_BANDIT_RANKING)
    show_best()
  end
end

return window
