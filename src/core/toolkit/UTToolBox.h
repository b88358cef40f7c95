#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Map.h"

namespace engine {
struct RayHit;
}

namespace RUDevuz {
class UTWidget;
}

namespace Morvik {

class IResourcesLoader;
class UTResolutionParams;

// Helpers of the view toolkit.
class UTToolBox {
 public:
  // The target of an animation that moves a whole view, not one of its widgets.
  static constexpr const char* WholeViewAnimationTarget = "Entire";

  // Enumerations. Their values are listed in ascending order, negative ones last; `engine::EnumOf<T>()` is
  // the table of T.
  static int32_t EnumSize(const engine::EnumTable& type) { return Count(type.Entries()); }
  // The place in that list that lies `shiftValue` further; behind the last comes the first.
  static int32_t EnumMath(const engine::EnumTable& type, int32_t enumValue, int32_t shiftValue);
  template <class T>
  static T EnumMath(int32_t enumValue, int32_t shiftValue) {
    return ListFromEnum<T>()[EnumMath(engine::EnumOf<T>(), enumValue, shiftValue)];
  }
  // By its exact name or its number; raises std::invalid_argument for anything else.
  template <class T>
  static T ToEnum(const Value& value) {
    if (std::optional<T> found = engine::FromText<T>(value.ToText())) return *found;
    throw std::invalid_argument("'" + value.ToText() + "' is no " + std::string(engine::EnumOf<T>().Name()));
  }
  template <class T>
  static bool Enamable(const Value& value) {
    return engine::FromText<T>(value.ToText()).has_value();
  }
  // The names; none without a type.
  static std::vector<std::string> EnumToStringList(const engine::EnumTable* enumType);
  static std::vector<std::string> EnumToStringArray(const engine::EnumTable* enumType) {
    return EnumToStringList(enumType);
  }
  static void EnumToObjectList(std::vector<Value>& list, const engine::EnumTable* enumType);
  // The values.
  template <class T>
  static std::vector<T> EnumToObjectList(const engine::EnumTable* enumType) {
    std::vector<T> values;
    if (!enumType) return values;
    for (const auto& entry : enumType->InValueOrder()) values.push_back(static_cast<T>(entry.value));
    return values;
  }
  template <class T>
  static std::vector<T> ListFromEnum() {
    return EnumToObjectList<T>(&engine::EnumOf<T>());
  }
  // Appends those that the list lacks.
  template <class T>
  static std::vector<T>& AddEnumValues(std::vector<T>& source) {
    for (T value : ListFromEnum<T>()) {
      if (std::find(source.begin(), source.end(), value) == source.end()) source.push_back(value);
    }
    return source;
  }

  // Lists and maps.
  // At most `count` items; 0 means all the rest.
  template <class T>
  static std::vector<T> SubList(const std::vector<T>& source, int32_t fromIndex = 0, int32_t count = 0) {
    const int32_t from = std::clamp(fromIndex, 0, Count(source));
    const int32_t rest = Count(source) - from;
    return {source.begin() + from, source.begin() + from + (count == 0 ? rest : std::clamp(count, 0, rest))};
  }
  // The first such key, or the default of K.
  template <class K, class V>
  static K GetKeyByValue(const engine::Map<K, V>& dict, const std::type_identity_t<V>& value) {
    for (const auto& entry : dict) {
      if (entry.second == value) return entry.first;
    }
    return K();
  }
  template <class K, class V>
  static void MergeDict(engine::Map<K, V>& target, const engine::Map<K, V>& addHash) {
    for (const auto& entry : addHash) target.set(entry.first, entry.second);
  }
  // INT32_MIN for an empty list.
  static int32_t GetMax(const std::vector<int32_t>& list);
  // True for each "1".
  static std::vector<bool> StringToListOfBool(std::string_view source);

  // Texts for logs. "List(2): { 1 a}"
  template <class T>
  static std::string ToStringF(const std::vector<T>& list) {
    std::vector<std::string> items;
    for (const T& item : list) items.push_back(Value(item).IsNone() ? "NULL" : Value(item).ToText());
    return ListText(items);
  }
  // All keys, then all values.
  template <class K, class V>
  static std::string ToStringF(const engine::Map<K, V>& origin) {
    std::string keys, values;
    for (const auto& entry : origin) {
      keys += Value(entry.first).ToText() + " ";
      values += Value(entry.second).ToText() + " ";
    }
    return keys + values;
  }
  // Its class and its described fields, one a line.
  static std::string ToStringF(engine::Object* obj);

  // Random numbers from the toolkit's own source. Where a number may have both signs, the sign is drawn after
  // it.
  static engine::Random& InitRandom();
  // From 0 up to, but never `val`.
  static int32_t GetRandom(int32_t val, bool bothSignes = false);
  static int32_t Rnd(int32_t val, bool bothSignes = false) { return GetRandom(val, bothSignes); }
  static int32_t GetRandom(int32_t from, int32_t to) { return from + GetRandom(to - from); }
  static float GetRandomF(float val, bool bothSignes = false);
  static bool _50x50() { return GetRandom(2) == 0; }
  template <class T>
  static T GetNegative_50x50(T val) {
    return _50x50() ? -val : val;
  }
  template <class T>
  static T Rnd(const std::vector<T>& list) {
    return GetAtRandom(list);
  }
  // One of those from `minIndex` up to, but not at `maxIndex`; the default of T when there is none. `remove`
  // takes the first one like it off the list.
  template <class T>
  static T GetAtRandom(const std::vector<T>& list, int32_t minIndex = 0, int32_t maxIndex = INT32_MAX) {
    const int32_t place = DrawPlace(Count(list), minIndex, maxIndex);
    return place < 0 ? T() : list[place];
  }
  template <class T>
  static T GetAtRandom(std::vector<T>& list, int32_t minIndex, int32_t maxIndex, bool remove) {
    const int32_t place = DrawPlace(Count(list), minIndex, maxIndex);
    if (place < 0) return T();
    T item = list[place];
    if (remove) list.erase(std::find(list.begin(), list.begin() + place, item));
    return item;
  }

  // Colours and rich text. "<color=#ff8000>"
  static std::string ColorToString(const engine::Color& color);
  // Colours the numbers in a text, with their commas and points, but not those inside tags.
  static std::string ColorText(std::string_view text, const engine::Color& color);
  static std::string Colorize(std::string_view text, const engine::Color& color) {
    return ColorText(text, color);
  }
  // From red, green, blue and alpha, each 0 to 255.
  static engine::Color GetColor(const std::array<uint8_t, 4>& color);
  static engine::Color SetAlpha(const engine::Color& color, float a) { return color.WithAlpha(a); }
  static std::string GetMD5Hash(std::string_view input);

  // Numbers and times. "1 234 567", or short "1234.5k"
  static std::string CurrencyFormat(int64_t val, bool _short = false);
  // "1.234.567"
  static std::string ToDottedString(int32_t value);
  // Seconds since 1970, UTC, of a time in the device's zone.
  static double GetUnixEpoch(const engine::DateTime& dateTime);
  static double GetUnixEpochDif(const engine::DateTime& dateTime1, const engine::DateTime& dateTime2) {
    return GetUnixEpoch(dateTime2) - GetUnixEpoch(dateTime1);
  }
  static std::string GetTimeString(WholeSeconds value, const TimeStyle& style = {}) {
    return ExtensionMethods::GetTimeString(value, style);
  }
  static std::string GetDigitTimeString(WholeSeconds value, const TimeStyle& style = {}) {
    return ExtensionMethods::GetDigitTimeString(value, style);
  }
  static std::string GetLocatizedInclination(int32_t value, const std::string& key, bool withNumber = false) {
    return ExtensionMethods::GetLocatizedInclination(value, key, withNumber);
  }
  // How often it can be divided by 10 while it is above 10; 0 for what isn't finite.
  static int32_t Value10Degree(double value);

  // The scene and the screen.
  static engine::Transform* FindDeepChild(engine::Transform* aParent, std::string_view aName) {
    return ExtensionMethods::FindRecursively(aParent, aName);
  }
  // The nearest T above, without the object itself.
  template <class T>
  static T* GetParentObject(engine::Transform* transform) {
    return transform->Parent() ? transform->Parent()->object->GetAbove<T>() : nullptr;
  }
  // The list with the topmost T of each branch below, or with all of them.
  template <class T>
  static std::vector<Ref<T>> GetChildObjects(engine::Transform* transform, std::vector<Ref<T>> list = {},
                                             bool allOfThem = false) {
    for (engine::Transform* child : transform->Children()) {
      T* found = child->object->Get<T>();
      if (found) list.push_back(found);
      if (!found || allOfThem) list = GetChildObjects<T>(child, std::move(list), allOfThem);
    }
    return list;
  }
  // Adds the images and texts below the transform, depth first, but none on or below an object with a view.
  static void GetFreeWidgets(engine::Transform* transform, std::vector<Ref<RUDevuz::UTWidget>>& widgets);
  // What a ray from the main camera through a point of the screen meets; all zero when that is nothing.
  // `ignore` leaves out the layer "Ignore Raycast".
  static engine::RayHit RayCastHit(const engine::Vector2& input, bool ignore = true);
  static bool RayCastHit(const engine::Vector2& input, engine::SceneObject* go);
  static float GetCenteredItemPos(int32_t itemsCount, int32_t itemIndex, float itemSize, float spacing) {
    return ExtensionMethods::GetCenteredItemPos(itemsCount, itemIndex, itemSize, spacing);
  }
  // To whole numbers: the nearest, halves to the even one; and cut toward zero.
  static engine::Vector2 Round(const engine::Vector2& v) { return Round(GetV3(v)).XY(); }
  static engine::Vector3 Round(const engine::Vector3& v);
  static engine::Vector2 Clamp(const engine::Vector2& v) { return Clamp(GetV3(v)).XY(); }
  static engine::Vector3 Clamp(const engine::Vector3& v);
  static engine::Vector3 GetV3(const engine::Vector2& v, float z = 0) { return {v.x, v.y, z}; }
  static float ResolutionScale() { return 1; }
  // Those of the UI service; none without it.
  static UTResolutionParams* ResolutionParameters();
  // In real seconds since the start.
  static void StoreClickTime();
  static float LastClickTime();

  // Sprites of the folder UI/Icons/Elements; none when there is no such sprite, or no loader service.
  static IResourcesLoader* ResourcesLoader();
  static engine::Sprite* LoadSprite(const std::string& name);
  static bool GetResourceSprite(const std::string& name, engine::Sprite*& sprite) {
    return (sprite = LoadSprite(name)) != nullptr;
  }
  static engine::Sprite* GetEmptySprite() { return LoadSprite("Stuff_Square_Empty"); }

 private:
  template <class List>
  static int32_t Count(const List& list) {
    return static_cast<int32_t>(list.size());
  }
  static std::string ListText(const std::vector<std::string>& items);
  // -1 when none lies between the two.
  static int32_t DrawPlace(int32_t count, int32_t minIndex, int32_t maxIndex);
};

}  // namespace Morvik
