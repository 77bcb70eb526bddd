#pragma once

#include "net/Requests.h"

// Tells the server in which language it writes letters and names.
REQUEST(UserUpdateLanguageReq, Request, UserUpdateLanguage, userId, (int, language))
