-- Runs first, and what it sets is there for all other scripts.

-- The game data: ConfigManager.Vd_coc_levelConfig.Datas is the list of its rows. A table comes when it is first
-- asked for.
ConfigManager = setmetatable({}, {
  __index = function(tables, name)
    game.XLuaFramework.instance:LoadDataToLuaConfigMgr(name)
    return rawget(tables, name)
  end,
})
