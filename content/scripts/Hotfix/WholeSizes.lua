-- A sample of a patch: downloads tell their size as "12MB", not as "12.00MB". To switch it on, name it in
-- layouts/Managers/XLuaHotfixManager.xml.

local units = { "Byte", "KB", "MB", "GB" }

patch("Kel.FileManager", "KBConversionMB", function(size)
  local unit = 1
  while size >= 1024 and unit < #units do
    size = size / 1024
    unit = unit + 1
  end
  return string.format("%.0f%s", size, units[unit])
end)
