-- An example of a patch: it shows the sizes of downloads as "12MB" instead of "12.00MB". To use it, add its name
-- to layouts/Managers/XLuaHotfixManager.xml.

local units = { "Byte", "KB", "MB", "GB" }

patch("Kel.FileManager", "KBConversionMB", function(size)
  local unit = 1
  while size >= 1024 and unit < #units do
    size = size / 1024
    unit = unit + 1
  end
  return string.format("%.0f%s", size, units[unit])
end)
