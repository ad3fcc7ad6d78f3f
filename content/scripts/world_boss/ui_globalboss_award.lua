-- What captured cities, their number and the boss itself earn. Each is given once a day.
-- From the layout: beside, shut, tabs, held, scroll, awards, award, fights.
local boss = cs.CreateInstance('SYSGlobalBossSystem')
local lists = require 'lists'
local boss_panel = require 'boss_panel'
local show_rewards = require 'boss_rewards'

local panel = {}
local lines = {}
local kind, turn = 1, nil

local function add_line(line)
  line.claim = cs.FindRecursive(line.all, 'claim')
end

local function draw_line(line, award)
  show_rewards(line, award)
  cs.SetSceneObjectName(line.claim, 'Claim' .. award.awardId)
  cs.SetActive(line.claim, award.awardState == EGlobalBossAwardState.Claimable)
  cs.SetActive(cs.FindRecursive(line.all, 'done'), award.awardState == EGlobalBossAwardState.Claimed)
  cs.SetActive(cs.FindRecursive(line.all, 'waits'), award.awardState == EGlobalBossAwardState.NotEarned)
  cs.SetClick(line.claim, function() boss:GetRewardById(award.awardId) end)
end

local function draw()
  lists.fill(lines, panel.awards, panel.award, cs.GetGlobalBossAwardList(kind), draw_line, add_line)

  for other, tab in ipairs(panel.tabs) do
    local first = cs.GetGlobalBossAwardList(other)[0]
    cs.SetActive(cs.FindRecursive(tab, 'dot'), first ~= nil and first.awardState == EGlobalBossAwardState.Claimable)
  end
  local fights = cs.GetGlobalBossConigAndCurAttackNum()
  cs.SetText(panel.fights, cs.LanFormat('Boss_Fights', fights[0], fights[1]))
  cs.SetText(panel.held, cs.GetGlobalBossCurCityNum())
end

-- The tabs are in the order of the kinds of awards.
function panel.Awake(owner)
  boss_panel.closes_by(owner, panel.beside, panel.shut)
  turn = boss_panel.tabs(panel.tabs, function(chosen)
    kind = chosen
    draw()
    cs.ResetScrollViewPosition(panel.scroll)
  end)
end

function panel.OnEnable()
  turn(kind)
end

function panel.RefreshUi()
  draw()
end

return panel
