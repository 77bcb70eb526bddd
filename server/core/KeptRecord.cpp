/*
 * Turns saved JSON into a typed record on first use; until then the JSON is passed on unchanged.
 */
#include "server/core/KeptRecord.h"

#include <stdexcept>

#include "platform/base/RecordJson.h"

Json KeptRecord::ToJson() const
{
  return record_ ? RecordJson::Write(*type_, record_.get()) : saved_;
}

void* KeptRecord::Get(const Type& type)
{
  if (type_ && type_ != &type) throw std::logic_error("two records are called " + type.record().name);
  if (!record_) {
    auto record = type.make();
    if (!saved_.isNone()) RecordJson::Read(saved_, type, record.get());
    // Set only after reading has succeeded, so an error leaves the saved JSON in charge.
    type_ = &type;
    record_ = std::move(record);
  }
  return record_.get();
}
