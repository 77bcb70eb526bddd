#pragma once

#include "core/basics/DataCopy.h"
#include "net/SureRequest.h"

// A request whose callback gets the answer as a record: `const std::shared_ptr<Ack>&`.
template <class Ack>
class RecordRequest : public SureRequest {
 public:
  using SureRequest::SureRequest;
  void Sucess(const Value& value) override { OnSuccessCallback(DataCopy::CopyDataStructure<Ack>(value)); }
};
