-- This script runs first. All other scripts can use what it sets.

-- The game data: ConfigManager.Vd_coc_levelConfig.Datas is the list of that table's rows. A table is loaded when
-- a script first asks for it.
ConfigManager = setmetatable({}, {
  __index = function(tables, name)
    game.XLuaFramework.instance:LoadDataToLuaConfigMgr(name)
    return rawget(tables, name)
  end,
})
