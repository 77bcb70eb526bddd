#pragma once

#include <memory>

#include "platform/base/Macros.h"
#include "platform/base/Value.h"
#include "production/making/IWorkmenConfig.h"
#include "production/making/IWorkmenEventHander.h"
#include "production/making/IWorkmenProductConfig.h"
#include "production/making/IWorkmenProductServerInfo.h"
#include "production/making/IWorkmenServerDataHandler.h"

// The functions of one kind of production. They return none for ids and records of other kinds.
struct WorkmenKind {
  std::shared_ptr<IWorkmenConfig> (*config)(int buildingDefId) = nullptr;
  std::shared_ptr<IWorkmenProductConfig> (*product)(int produceId) = nullptr;
  std::shared_ptr<IWorkmenProductServerInfo> (*serverInfo)(const Value& record) = nullptr;
  std::unique_ptr<IWorkmenServerDataHandler> (*parser)() = nullptr;
  std::unique_ptr<IWorkmenEventHander> (*handler)() = nullptr;

  // Makes a kind from its classes. Settings and products are found by their ids. `ServerInfo` is made from
  // the server's `Record`.
  template <class Config, class Product, class ServerInfo, class Parser, class Handler>
  static WorkmenKind Of()
  {
    return {
        .config = Config::Find,
        .product = Product::Find,
        .serverInfo = [](const Value& record) -> std::shared_ptr<IWorkmenProductServerInfo> {
          const auto own = record.As<std::shared_ptr<typename ServerInfo::Record>>();
          return own ? std::make_shared<ServerInfo>(own) : nullptr;
        },
        .parser = []() -> std::unique_ptr<IWorkmenServerDataHandler> { return std::make_unique<Parser>(); },
        .handler = []() -> std::unique_ptr<IWorkmenEventHander> { return std::make_unique<Handler>(); }};
  }
};

// Finds the kind of production for an id or a record. Each kind joins with a static object in its own source
// file:
//   REGISTER WorkmenUtility::Kind(WorkmenUtility::FlowerMakeTable, WorkmenKind::Of<…>());
class WorkmenUtility {
 public:
  static constexpr int BuildingWorkmen = 1, FlowerMakeTable = 2, Mine = 3;
  struct Kind {
    Kind(int type, const WorkmenKind& kind);
  };

  // Asks the kinds in the order of their numbers. None when no kind knows the id.
  static std::shared_ptr<IWorkmenConfig> GetWorkmenConfig(int buildingDefId);
  static std::shared_ptr<IWorkmenProductConfig> GetProductConfig(int produceId);
  static std::shared_ptr<IWorkmenProductServerInfo> GetProductServerInfo(const Value& serverinfo);
  // Made at the first call and then kept.
  static IWorkmenServerDataHandler* GetServerDataHandler(int type);
  static IWorkmenEventHander* GetEventHandler(int type);
};
