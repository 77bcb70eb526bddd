#pragma once

#include <functional>
#include <string>
#include <typeinfo>
#include <vector>

#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"

// What the game believes of the own town: at the end of each play it must be what the server says. Every data
// holder has a page, with its records, lists or counts; each of their members is compared. A page joins by a
// static object in any source file of the plays:
//   const Books::Page<OrderProxy> orders("orders", [] { return OrderProxy::Instance()->orderList; });
// Records in a list are known by their ids. Whose they are doesn't count, and times may differ by a little.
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
  // "items/11000001: 180 in the game, 200 on the server"
  static std::vector<std::string> Differences(const Json& game, const Json& server);
  static std::vector<std::string> HoldersWithoutPage();

 private:
  static void Join(const std::string& name, const std::type_info& holder, std::function<Json()> tell);
};
