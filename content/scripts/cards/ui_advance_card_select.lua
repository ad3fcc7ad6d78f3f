-- Fills up the offerings of an advance with the weakest generals that still fit.
local picker = {}

function picker.AutoSelect(weight, needed, chosen, strongest_first)
  for place = #strongest_first - 1, 0, -1 do
    local guid = strongest_first[place]
    local more = cs.GetCardWeightByNguid(guid)
    if weight + more <= needed and not cs.ContainsToList(chosen, guid) then
      cs.AddToList(chosen, guid)
      weight = weight + more
    end
  end
  return chosen, weight
end

return picker
