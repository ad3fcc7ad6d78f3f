-- Asks before copies of a book are bound into one of the next level.
-- From the layout: borders, icons, names (the material, then the result), count, bind, cancel, outside.
local window = require 'script_window' (FULLSCREENUI.UI_Book_Compound)
local book

function window.Awake()
  window:closes_by(window.cancel, window.outside)
  cs.AddClick(window.bind, function()
    cs.CreateInstance('SysTrainingWarrior'):OnReqUpgradeBook(book)
    window:close()
  end)
end

function window.set_param(id)
  book = cs.FindCsvItem('CSVTrainingBookInfo', id)
  local material = cs.GetNeedBookItem(id)
  for place, row in ipairs { material, book } do
    cs.LoadUITextureColored(window.borders[place], row.strBroder)
    cs.LoadUITextureColored(window.icons[place], row.strIcon)
    cs.SetText(window.names[place], row.strName)
  end
  cs.SetText(window.count, cs.LanFormat('Training_BindCount', book.nNeedCount, cs.GetTrainingBookCount(material.id)))
end

return window
