-- Asks several players for friendship, or ends it with several friends.
-- From the layout: outside, heading, rows, row, nobody, cancel, all, confirm.
local window = require 'script_window' (FULLSCREENUI.UI_Friend_Batch_Panel)
local friends = cs.CreateInstance('SYSFriendSystem')
local lines = {}

local function mark(line, isChosen)
  line.isChosen = isChosen
  cs.SetActive(line.mark, isChosen)
end

local function add(player)
  local object = cs.CloneUi(window.rows, window.row)
  local name, power, about, sign = cs.FindObjects(object, 'name', 'UILabel', 'power', 'UILabel', 'about', 'UILabel', 'mark', '')
  local line = { id = player.id, server = player.server, mark = sign }
  cs.SetSceneObjectName(object, 'Player' .. #lines + 1)
  cs.SetText(name, player.name)
  cs.SetText(power, cs.GetZhanliTitle(player.power))
  cs.SetText(about, player.about)
  cs.SetClick(object, function() mark(line, not line.isChosen) end)
  lines[#lines + 1] = line
  mark(line, false)
end

local function chosen()
  local found = {}
  for _, line in ipairs(lines) do
    if line.isChosen then
      found[#found + 1] = line
    end
  end
  return found
end

local function ask_all(players)
  for _, line in ipairs(players) do
    cs.AddFriend(line.id, line.server)
  end
  window:close()
end

local function delete_all(players)
  cs.ShowConfirmBox {
    content = cs.LanFormat('Friend_DeleteQuestion', #players),
    loses = true,
    confirm = function()
      for _, line in ipairs(players) do
        friends:ReqDeleteFriend(line.id, line.server)
      end
      window:close()
    end,
  }
end

function window.Awake()
  window:closes_by(window.cancel, window.outside)
  cs.AddClick(window.all, function()
    local all = #chosen() < #lines
    for _, line in ipairs(lines) do
      mark(line, all)
    end
  end)
  cs.AddClick(window.confirm, function()
    local players = chosen()
    if #players == 0 then
      cs.ShowConfirmBox(cs.Lan('UI_Friend_SelectOneFriend'))
    elseif window.kind == EFriendBatch.Add then
      ask_all(players)
    else
      delete_all(players)
    end
  end)
end

function window.set_type(kind)
  window.kind = kind
  cs.SetText(window.heading, cs.Lan(kind == EFriendBatch.Add and 'Friend_WhomToAsk' or 'Friend_WhomToDelete'))
  if kind == EFriendBatch.Add then
    for _, one in ipairs(cs.GetRankListByTypeTable({ ERankType.ERT_Zhanli }, true)) do
      add { id = one.playerID, server = one.serverId, name = one.playername, power = one.maxZhanli, about = one.guildName }
    end
  else
    for _, friend in ipairs(cs.GetMyFriendList(true)) do
      add { id = friend.iPlayerID, server = friend.iServerID, name = friend.strName, power = friend.iZhanli, about = cs.GetFriendLineInfoStr(friend) }
    end
  end
  cs.SetActive(window.nobody, #lines == 0)
  cs.RepositionNow(window.rows)
end

return window
