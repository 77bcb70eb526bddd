// The methods of scene objects that scripts can use.

#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"

namespace {

// The description is built at the first call and then stays at the same address, which functions
// made by `PushListedMethod` rely on.
const TypeInfo& DescribeObject()
{
  static const TypeInfo info = [] {
    using Self = Object;
    TypeInfo object = types::Builder<Object, void>()
                          .Add("name", &Object::name)
                          .Add("tag", &Object::tag)
                          .Add("localPosition", &Object::localPosition)
                          .Add("localRotation", &Object::localRotation)
                          .Add("localScale", &Object::localScale)
                          .Add("position", PROPERTY(position, SetPosition))
                          .Add("activeSelf", PROPERTY(activeSelf, SetActive))
                          .Add("activeInScene", &Object::activeInScene)
                          .Add("SetActive", &Object::SetActive)
                          .Add("parent", &Object::parent)
                          .Add("SetParent", &Object::SetParent)
                          .Add("childCount", &Object::childCount)
                          .Add("child", &Object::child)
                          .Add("Find", &Object::Find)
                          .Add("Clone", &Object::Clone)
                          .Add("Destroy", &Object::Destroy)
                          .Add("Send", &Object::Send)
                          .info;
    // Finds the first component with this class name.
    const auto get = [](void* self, const Args& arguments) -> Value {
      // Without an argument, or with a class name that isn't registered, there is no type and the
      // answer is none.
      const TypeInfo* type =
          arguments.empty() ? nullptr : TypeInfo::Find(arguments[0].As<std::string_view>());
      for (const auto& component : static_cast<Object*>(self)->components()) {
        // `Is` also accepts derived classes, so asking for a base class gives the first component
        // that derives from it.
        if (type && component->typeInfo().Is(*type)) return component.get();
      }
      return Value();
    };
    const auto add = [](void* self, const Args& arguments) -> Value {
      const TypeInfo* type =
          arguments.empty() ? nullptr : TypeInfo::Find(arguments[0].As<std::string_view>());
      return type ? static_cast<Object*>(self)->Add(*type).get() : nullptr;
    };
    // The plus turns each lambda into a plain function pointer. Otherwise the two pairs would have
    // different types and couldn't be in one list. The last function accepts any arguments, as
    // both methods check for a missing one themselves.
    for (const auto& [name, method] : {std::pair("Get", +get), std::pair("Add", +add)})
      object.methods.push_back({name, 1, false, method, [](const Args&) { return true; }});
    return object;
  }();
  return info;
}
// Passes the function and not its result. As the description is a static inside that function, it
// is complete whenever it is asked for, whatever the order in which globals are constructed.
const TypeInfo::Registration registration(DescribeObject);

}  // namespace
