/*
 * Registers the fields of both material records for reflection; the names must match the members.
 */
#include "engine/loaders/KSerializeMaterial.h"

#include "platform/base/Reflection.h"

namespace KelEngine {

REFLECT_RECORD(KSerializeMaterialProperty, Type, PropName, PropValue)
REFLECT_RECORD(KSerializeMaterial, MaterialName, ShaderName, ShaderPath, Props)

}  // namespace KelEngine
