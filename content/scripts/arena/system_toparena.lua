-- The top arena's answers, each of them the whole state. Its window reads the state by itself.
local ETA_FIND_TARGET = 1
local EBT_TopArena = 24
local SIDE_Blue = 1

local system = {}

function system.on_recv_toparena_info(state)
  if state.iErrorCode ~= 0 then
    cs.CreateInstance('SYSInfoSystem'):AddUIMessageNotice(cs.LanFormat('TopArena_Error', state.iErrorCode), 0)
  elseif state.iOpType == ETA_FIND_TARGET and state.kBattleAbstract then
    local opponent = state.kBattleAbstract.defence
    cs.SetBuzhenDataHead(SIDE_Blue, opponent.pname, opponent.csvid, opponent.zhanli, opponent.cardskinid)
    cs.EnterBuzhenScene(EBT_TopArena, opponent.pid)
  end
end

return system
