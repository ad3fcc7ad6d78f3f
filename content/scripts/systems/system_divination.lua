-- What the oracle gives. Its page watches the shop for the stage.
local oracle = {}

function oracle.OnRewardHandle(awards)
  local lines = {}
  for i = 0, awards.Count - 1 do
    local award = awards[i]
    lines[#lines + 1] = string.format('%d|%d|%d', award.EType, award.kParam[0], award.nCount)
  end
  cs.ShowRewardBoxInfoByTable(lines)
end

function oracle.OnResolveData()
end

return oracle
