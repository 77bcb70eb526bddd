#pragma once

#include <nlohmann/json_fwd.hpp>

// Names `Json` for headers that only pass it on. Whoever reads or builds one includes Json.h.
template <class Key, class T, class Less = void, class Allocator = void>
class JsonObject;

using Json = nlohmann::basic_json<JsonObject>;
