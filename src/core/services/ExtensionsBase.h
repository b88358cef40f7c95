#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "core/services/IStatic.h"
#include "core/services/StaticContainer.h"
#include "core/services/StaticType.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Enum.h"

namespace engine {
struct DateTime;
}

namespace Morvik {

class DataCollection;
class ReferenceCollection;
enum class DeviceLanguage : int32_t;
enum class ReferenceType : int32_t;

// The way to services, records and the time for code that is linked to none of them.
class ExtensionsBase {
 public:
  // Services. What is addressed to a missing one does nothing.
  static IStatic* Instance(StaticType key) { return StaticContainer::Get(key); }
  // For those who keep the result; components have it already, as UI(), Files() and so on.
  template <class T>
  static T* Instance(StaticType key) {
    return StaticContainer::Get<T>(key);
  }
  static bool Exists(StaticType key) { return Find(key) != nullptr; }
  // Addresses the service itself. To the UI service, that reaches everybody.
  static void Reaction(StaticType key, Message message, const Params& parameters = {});
  // Reaches the service's subscribers only.
  static void Event(StaticType key, Message message, const Params& parameters = {});
  static void AddSubscriber(StaticType key, ISubscriber* subscriber);
  static void RemoveSubscriber(StaticType key, ISubscriber* subscriber);

  // Values of records. The value under the key as exactly a T, or the default of T and a warning;
  // enumerations are read by name, in any case.
  template <class T>
  static Value::Read<T> Extract(Dictionary* dictionary, std::string_view key) {
    const Value* value = FindValue(dictionary, key);
    if (!value || value->IsNone()) return {};
    if constexpr (engine::detail::isObjectType<T>) {
      if (T* object = As<T>(value->Get<engine::Object>())) return object;
    } else {
      if (value->Counts<T>()) return value->Get<T>();
      if constexpr (engine::NamedEnum<T>) {
        if (std::optional<T> row = engine::FromText<T>(value->Get<std::string>(), true)) return *row;
      }
    }
    ReportType(key, Value::TypeNameOf<T>(), *value);
    return {};
  }
  // A number of any kind, also in a text, where it has a decimal point whatever the device's language.
  static double ExtractNumber(Dictionary* dictionary, std::string_view key);

  // Seconds since 1970, UTC. It stands still within a frame, and while game time does.
  static double CurrentTime();
  static double GetTimestamp(const engine::DateTime& utc);
  // In the device's time zone.
  static engine::DateTime ToDateTime(double seconds);

  // The codes of languages in the files of texts: "EN". Others have their name, in small letters.
  static std::string ToSmall(DeviceLanguage language);
  // By code or by name; Afrikaans for anything else.
  static DeviceLanguage ToLanguage(std::string_view text);

  static engine::Vector2 XZ(const engine::Vector3& vector) { return {vector.x, vector.z}; }

  // All records of a type, of the catalogue and of the player; none when they aren't a T.
  template <class T>
  static T* GetRefs(ReferenceType type) {
    return As<T>(DoGetRefs(type));
  }
  template <class T>
  static T* GetDatas(ReferenceType type) {
    return As<T>(DoGetDatas(type));
  }
  // One record by the id of its reference; none, and a line in the log, when there is none. A reference that
  // is no T raises InvalidCast, such a record of the player is none.
  template <class T>
  static T* GetRef(ReferenceType type, std::string_view id) {
    return As<T>(DoGetRef(type, id, typeid(T)));
  }
  template <class T>
  static T* GetData(ReferenceType type, std::string_view id) {
    return As<T>(DoGetData(type, id));
  }

 private:
  // The service, unless it reports itself as empty.
  static IStatic* Find(StaticType key);
  static const Value* FindValue(Dictionary* dictionary, std::string_view key);
  static void ReportType(std::string_view key, const std::string& wanted, const Value& value);
  static ReferenceCollection* DoGetRefs(ReferenceType type);
  static DataCollection* DoGetDatas(ReferenceType type);
  static engine::Object* DoGetRef(ReferenceType type, std::string_view id, const std::type_info& wanted);
  static engine::Object* DoGetData(ReferenceType type, std::string_view id);
};

}  // namespace Morvik
