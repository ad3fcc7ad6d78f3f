-- The band of robbers of the season. The client keeps what the server tells; windows hear of it by the hook bandits_changed.
local hooks = require 'hooks'

local CS_BANDIT, SC_BANDIT = 10074, 10075
local ASK, NOTICED = 0, 1
local GQ_BANDIT = 6

local system = {}

local function bandits()
  return cs.CreateInstance('SYSBanditSystem')
end

-- Nil before the player may hunt them.
function system.season()
  return bandits():GetBanditInfo()
end

function system.ask()
  cs.SendMessageByGameEvent(CS_BANDIT, {}, ASK)
end

-- The player has read who they are.
function system.notice()
  cs.SendMessageByGameEvent(CS_BANDIT, {}, NOTICED)
end

-- What a battle for a level costs now, in military orders.
function system.price(level)
  return bandits():GetOrders(level)
end

function system.stars(camp)
  return cs.GetLevelStar(camp.Place, GQ_BANDIT)
end

-- A camp opens with the victory over the one before.
function system.is_open(camp)
  return camp.nIndex == 1 or cs.GetLevelStar(camp.Place - 1, GQ_BANDIT) > 0
end

function system.camps()
  local season, found = system.season(), {}
  for _, camp in ipairs(cs.GetCsvList('CSVBanditLevel')) do
    if season and camp.nTheme == season.iTheme then
      found[#found + 1] = camp
    end
  end
  return found
end

function system.listen()
  cs.RegeditMsgScriptFunc(SC_BANDIT, function(season)
    bandits():SetBanditInfoData(season)
    hooks.call('bandits_changed')
  end, 'velmorprotocol.BanditInfo')
end

return system
