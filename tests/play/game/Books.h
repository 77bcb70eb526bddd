#pragma once

#include <functional>
#include <string>
#include <typeinfo>
#include <vector>

#include "platform/base/Json.h"
#include "platform/base/Macros.h"
#include "platform/base/RecordJson.h"

// Compares what the game knows about the player's town with the server's data. At the end of each play both
// must be equal. There is a page for each kind of data, with records, lists or counts, and all their members
// are compared. A page is a static object in a source file of the plays:
//   REGISTER Books::Page<OrderProxy>("orders", [] { return OrderProxy::Instance()->orderList; });
// Records in a list are matched by their ids. The owner isn't compared, and times may differ slightly.
class Books {
 public:
  template <class Holder>
  struct Page {
    template <class Tell>
    Page(const std::string& name, Tell tell)
    {
      Join(name, typeid(Holder), [tell] {
        const auto told = tell();
        return RecordJson::Write(TypeOf<std::remove_const_t<decltype(told)>>(), &told);
      });
    }
  };

  static Json Read();
  // For example "items/11000001: 180 in the game, 200 on the server".
  static std::vector<std::string> Differences(const Json& game, const Json& server);
  static std::vector<std::string> HoldersWithoutPage();

 private:
  static void Join(const std::string& name, const std::type_info& holder, std::function<Json()> tell);
};
