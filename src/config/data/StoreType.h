#pragma once

// Where things are sold: the values of `Module_item_storeConfig::storeType`.
struct StoreType {
  static constexpr int Main = 1;    // the build shop
  static constexpr int Others = 2;  // the flower stands, which sell wrappings and gifts
};
