#pragma once

// Which town is shown.
enum class GameMode { Self = 0, Other = 1 };
