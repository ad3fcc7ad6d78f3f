local lists = {}

-- The client's lists count from 0 and are no tables: this makes one of them, which counts from 1. A table is copied as it is.
function lists.copy(values)
  local result, before = {}, type(values) == 'table' and 0 or 1
  for place = 1, values and #values or 0 do
    result[place] = values[place - before]
  end
  return result
end

-- Draws one row for each entry under a parent, and hides what is left of "rows" from before:
--   lists.fill(rows, window.rows, window.row, players, function(row, player, place) ... end)
-- A row is a table with its object as "all". The layout's row is copied when another is needed, and then passes "make".
function lists.fill(rows, parent, template, entries, draw, make)
  entries = lists.copy(entries)
  for place = 1, #entries do
    local row = rows[place]
    if not row then
      row = { all = cs.CloneUi(parent, template) }
      rows[place] = row
      if make then
        make(row, place)
      end
    end
    cs.SetActive(row.all, true)
    draw(row, entries[place], place)
  end
  for place = #entries + 1, #rows do
    cs.SetActive(rows[place].all, false)
  end
  cs.RepositionNow(parent)
end

return lists
