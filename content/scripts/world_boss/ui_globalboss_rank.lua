-- The ranking of the day against the world boss, and what its places get by letter.
-- From the layout: beside, shut, tabs, mine, none, places, rows, row, letters, bands, band.
local PLACES = 1

local lists = require 'lists'
local boss_panel = require 'boss_panel'
local show_rewards = require 'boss_rewards'

local panel = {}
local bands = {}
local turn

local function show_band(band, award)
  show_rewards(band, award)
  for _, part in ipairs { 'claim', 'done', 'waits' } do
    cs.SetActive(cs.FindRecursive(band.all, part), false)
  end
end

local function draw(page)
  cs.SetActive(panel.places, page == PLACES)
  cs.SetActive(panel.letters, page ~= PLACES)
  cs.SetText(panel.mine, cs.GetGlobalBossMyRank())
  local rows = cs.GetGlobalBossRankList()
  cs.SetActive(panel.none, page == PLACES and #rows == 0)
  if page == PLACES then
    panel.rows:ShowData(panel.row, rows)
    return
  end

  lists.fill(bands, panel.bands, panel.band, cs.GetGlobalBossAwardRankList(), show_band)
end

function panel.Awake(owner)
  boss_panel.closes_by(owner, panel.beside, panel.shut)
  turn = boss_panel.tabs(panel.tabs, draw)
end

function panel.OnEnable()
  turn(PLACES)
end

return panel
