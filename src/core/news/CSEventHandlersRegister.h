#pragma once

#include <memory>
#include <vector>

#include "core/basics/Singleton.h"
#include "core/news/BaseCSEventHandler.h"

// Makes the event handlers of all features once, when the game starts, and keeps them.
class CSEventHandlersRegister : public SingletonProvider<CSEventHandlersRegister> {
 public:
  void RegistHandlers();
  void UnregisterHandlers();

 private:
  std::vector<std::unique_ptr<BaseCSEventHandler>> m_ListHandler;
};
