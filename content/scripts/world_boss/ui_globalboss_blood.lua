-- What is left of a city of the world boss, over the formation and the battle before it.
-- From the layout: name, buff, fill, number.
local bar = {}
local current, full = 0, 1

local function draw(left)
  bar.fill.Filled = left / full
  cs.SetText(bar.number, cs.NumberInFull(math.ceil(left)) .. '/' .. cs.NumberInFull(full))
end

function bar.SetName(name)
  cs.SetText(bar.name, name)
end

-- The boss's own city, which its altars make stronger.
function bar.SetBuff(on)
  cs.SetActive(bar.buff, on)
end

function bar.SetBloodData(now, whole)
  current, full = now, math.max(1, whole)
  draw(current)
end

-- By all the damage of the battle so far.
function bar.ReduceBlood(damage)
  draw(math.max(0, current - damage))
end

return bar
