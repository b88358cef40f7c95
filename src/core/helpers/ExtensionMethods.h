#pragma once

#include <algorithm>
#include <cstdint>
#include <iterator>
#include <numeric>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/helpers/TextParameter.h"
#include "core/messages/ISender.h"
#include "engine/objects/Event.h"
#include "engine/objects/Map.h"
#include "engine/objects/Params.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Animator;
class Dictionary;
class Graphic;
class Group;
class Image;
class Random;
class Slider;
class Sprite;
class TextGraphic;
struct DateTime;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class ILocalization;
class IUIItem;
class IMainCamera;
enum class CustomizeType : int32_t;
enum class ItemShopType : int32_t;
class ReferenceGetter;
class SoundGetter;
enum class RichColor : int32_t;
enum class SaveKey : int32_t;
enum class SettingName : int32_t;
enum class UIItemType : int32_t;
enum class WeaponSlot : int32_t;

// A duration: any kind of number, cut to whole seconds.
struct WholeSeconds {
  WholeSeconds(int32_t seconds) : value(seconds) {}
  WholeSeconds(int64_t seconds) : value(static_cast<int32_t>(seconds)) {}
  WholeSeconds(double seconds);

  int32_t value;
};

// How a duration is written.
struct TimeStyle {
  int32_t periodsCount = 4;  // how many of days, hours, minutes and seconds: 1 to 4, the largest first
  bool shortening = false;   // words as their first letter
  bool showZeros = false;    // also periods of 0 in front
  bool alwaysTwoDigits = true;
  bool dots = false;              // behind shortened words
  bool secondsOnly = false;       // 90 seconds, not a minute and a half
  bool spaceAfterNumber = false;  // before its word
};

// Helpers that all code shares.
class ExtensionMethods {
 public:
  // Payloads and lists. The values of a payload are read with its own Get<T>(n).
  static int32_t Int(const Params& parameters) { return parameters.Get<int32_t>(); }
  static std::string Str(const Params& parameters) { return parameters.Get<std::string>(); }
  // Both in one, those of `add` first when `at0`.
  static Params Append(const Params& array, bool at0, const Params& add);
  template <class T>
  static std::vector<T> AddItemToArray(std::vector<T> array, T item) {
    array.push_back(std::move(item));
    return array;
  }
  // Catalogue entries by their ID; of two with the same one the later counts.
  template <class T>
  static engine::Map<int32_t, T> ToDicrionary(const std::vector<T>& items) {
    engine::Map<int32_t, T> byId;
    for (const T& item : items) byId.set(item->ID(), item);
    return byId;
  }
  // The same items as Ts; raises InvalidCast for one that isn't.
  template <class T, class From>
  static std::vector<Ref<T>> Convert(const std::vector<From>& items) {
    std::vector<Ref<T>> converted;
    for (const From& item : items) {
      auto* object = Value(item).template Get<engine::Object>();
      converted.push_back(As<T>(object));
      if (object && !converted.back()) throw engine::InvalidCast("A list holds " + object->ToString());
    }
    return converted;
  }
  // An independent copy of a record and of all records that it refers to.
  template <class T>
  static T* DeepCopy(T* other) {
    return As<T>(CopyOf(other));
  }
  // For logs: a line for each value, with its place and type.
  static std::string ToStringDebug(const Params& parameters);
  template <class T>
  static std::string ToStringDebug(const std::vector<T>& list) {
    return ToStringDebug(ToParams(list));
  }
  // "a > b > "
  template <class T>
  static std::string ToStringDebugSimple(const std::vector<T>& list) {
    std::string text;
    for (const T& item : list) text += Value(item).ToText() + " > ";
    return text;
  }

  // Scene objects.
  template <class T>
  static T* GetOrAdd(engine::SceneObject* object) {
    T* component = object->Get<T>();
    return component ? component : object->Add<T>();
  }
  // "NULL" for none and for what is destroyed.
  static std::string GetName(engine::Object* object);
  // Subscribes the first T on the component's object or below it, if there is one.
  template <class T>
  static void AddSubscriberFromChildren(engine::Component* component, ISender* sender) {
    if (T* subscriber = component->object->GetBelow<T>()) sender->AddSubscriber(subscriber);
  }
  // Below the parent, in that local pose and with scale 1.
  static void SetParent(engine::Transform* transform, engine::Transform* parent,
                        const engine::Vector3& localPosition, const engine::Vector3& localEuler = {});
  static void SetParentEmpty(engine::Transform* transform, engine::Transform* parent) {
    SetParent(transform, parent, {});
  }
  // By name or path: its own children first, then below each of them in turn.
  static engine::Transform* FindRecursively(engine::Transform* transform, std::string_view name);
  // The same, one of each branch.
  static std::vector<Ref<engine::Transform>> FindRecursivelyArray(engine::Transform* transform,
                                                                  std::string_view name);
  // With all below it.
  static void SetLayer(engine::SceneObject* object, int32_t layer);

  // Setters for what content may have left out: they do nothing to a target that is none or destroyed.
  static void SafeSetGOstate(engine::SceneObject* target, bool active);
  static void SafeSetGOstate(engine::Component* target, bool active);
  static void SafeSetGOEnable(engine::Component* target, bool active) { SafeSetGOstate(target, active); }
  static void SafeSetPosition(engine::Component* target, const engine::Vector3& position);
  static void SafeSetAnchoredPosition(engine::Component* target, const engine::Vector3& position);
  static void SafeSetScale(engine::Component* target, const engine::Vector3& scale);
  static void SafeSetColor(engine::Graphic* target, const engine::Color& color);
  static void SafeSetColor(engine::Graphic* target, ColorGetter* color);
  static void SafeSetAlpha(engine::Graphic* target, float alpha);
  static void SafeSetAlpha(engine::Group* target, float alpha);
  static void SafeSetRaycast(engine::Graphic* target, bool catchesPointer);
  // Without a text or a sprite the old one stays; an empty text is set.
  static void SafeSetText(engine::TextGraphic* target, std::optional<std::string> text);
  static void SafeSetSprite(engine::Image* target, engine::Sprite* sprite);
  static void SafeSetSprite(engine::Image* target, const std::string& path);
  // Only of an image of the filled kind.
  static void SafeSetFill(engine::Image* target, float amount);
  static void SafeSetValue(engine::Slider* target, float value);
  static void SafeSetTrigger(engine::Animator* target, std::string_view name);
  static void SafeSetTrigger(engine::Animator* target, int32_t hash);
  static void SafeSetInt(engine::Animator* target, std::string_view name, int32_t value);
  static void SafeSetBool(engine::Animator* target, std::string_view name, bool value);
  // Nor to a sound that names nothing.
  static void SafePlay(SoundGetter* sound, const Params& parameters = {});
  static void SafeStop(SoundGetter* sound, engine::SceneObject* owner = nullptr);
  // To the changes of the player's record that the getter names, if there is one.
  template <class Owner, class Callback>
  static void SafeSubscribe(ReferenceGetter& getter, Owner* owner, Callback callback) {
    if (engine::Event<>* changes = ChangesOf(getter)) changes->Add(owner, callback);
  }
  template <class Owner, class Callback>
  static void SafeUnsubscribe(ReferenceGetter& getter, Owner* owner, Callback callback) {
    if (engine::Event<>* changes = ChangesOf(getter)) changes->Remove(owner, callback);
  }

  // Geometry, most of it for markers of the UI over things in the world.
  // From pixels of the screen to units of the UI.
  static engine::Vector3 ToUI(const engine::Vector3& world);
  // From 0 to 1 across the screen. What lies behind the camera keeps its side.
  static engine::Vector2 From3DToUI(const engine::Vector3& world, IMainCamera* mainCamera);
  // A position behind the camera is carried to just in front of it.
  static engine::Vector3 GetProjection(engine::Transform* camera, const engine::Vector3& position);
  // In degrees: from v1 to v2 about the axis n; and from the way to a point to the world's forward direction.
  static float AngleSigned(const engine::Vector3& v1, const engine::Vector3& v2, const engine::Vector3& n);
  static float GetAngle(const engine::Vector3& world, engine::Transform* center);
  // The middle of an item in a row whose own middle is 0.
  static float GetCenteredItemPos(int32_t itemsCount, int32_t itemIndex, float itemSize, float spacing);
  // Under the keys "x", "y" and "z".
  static engine::Dictionary* Serialize(const engine::Vector3& vector);
  static engine::Vector3 DeserializeVector3(engine::Dictionary* dictionary);
  static engine::Color SetAlpha(const engine::Color& color, float a) { return color.WithAlpha(a); }

  // Equipment: the slot of what is worn, what is worn in a slot, and the folder of a kind of goods: "Hat/".
  static WeaponSlot ToSlot(CustomizeType type);
  static CustomizeType ToType(WeaponSlot slot);
  static std::string GetTypeName(ItemShopType type);

  // Random numbers and picks from the source of these helpers, which is not the engine's. Where a number may
  // have both signs, the sign is drawn after it.
  static engine::Random& Rnd();
  // From 0 up to, but never `val`.
  static int32_t GetRandom(int32_t val, bool bothSignes = false);
  static int32_t GetRnd(int32_t val, bool bothSignes = false) { return GetRandom(val, bothSignes); }
  static int64_t GetRnd(int64_t val, bool bothSignes = false);
  static int32_t GetRandom(int32_t from, int32_t to) { return from + GetRandom(to - from); }
  static float GetRandomF(float val, bool bothSignes = false);
  static float GetRndF(float val, bool bothSignes = false) { return GetRandomF(val, bothSignes); }
  static bool _50x50() { return GetRandom(2) == 0; }
  template <class T>
  static T GetNegative_50x50(T val) {
    return _50x50() ? -val : val;
  }
  // The list must have an element.
  template <class T>
  static T GetRnd(const std::vector<T>& list) {
    return list.at(GetRandom(Count(list)));
  }
  // One of those from `minIndex` up to, but not at `maxIndex`; `remove` takes the first one like it off the
  // list.
  template <class T>
  static T GetAtRandom(const std::vector<T>& list, int32_t minIndex = 0, int32_t maxIndex = INT32_MAX) {
    if (IsOutside(Count(list), minIndex, maxIndex)) return T();
    minIndex = std::max(minIndex, 0);
    return list.at(minIndex + GetRandom(std::min(maxIndex, Count(list)) - minIndex));
  }
  template <class T>
  static T GetAtRandom(std::vector<T>& list, int32_t minIndex, int32_t maxIndex, bool remove) {
    if (IsOutside(Count(list), minIndex, maxIndex)) return T();
    T item = GetAtRandom(std::as_const(list), minIndex, maxIndex);
    auto place = std::find(list.begin(), list.end(), item);
    if (remove && place != list.end()) list.erase(place);
    return item;
  }
  // None is taken twice while there are others. When all are used up, the first one fills the rest.
  template <class T>
  static std::vector<T> GetRandomElements(const std::vector<T>& list, int32_t count) {
    std::vector<T> picked;
    if (list.empty()) return picked;
    std::vector<int32_t> places(list.size());
    std::iota(places.begin(), places.end(), 0);
    for (int32_t i = 0; i < count; i++) picked.push_back(list[GetAtRandom(places, 0, INT32_MAX, true)]);
    return picked;
  }

  // Picks by the engine's random source. An empty list gives the default of T.
  template <class T>
  static T RandomElement(const std::vector<T>& list, int32_t startIndex = 0) {
    if (list.empty()) return T();
    return list.at(EngineRandom(std::min(Count(list) - 1, startIndex), Count(list)));
  }
  template <class T>
  static T RandomElement(const std::vector<T>& list, int32_t min, int32_t max) {
    if (list.empty()) return T();
    return list.at(EngineRandom(std::max(0, min), std::min(Count(list), max)));
  }
  // Of any other sequence.
  template <class Sequence>
  static typename Sequence::value_type RandomElement(const Sequence& sequence) {
    auto count = static_cast<int32_t>(std::distance(sequence.begin(), sequence.end()));
    if (count == 0) return {};
    return *std::next(sequence.begin(), EngineRandom(1, count + 1) - 1);
  }
  // Each one's chance is its weight over the sum of all. Without weights they are 200, 100 and 50, then 10
  // for each further one; a list of weights that is too short gets the missing ones.
  template <class T>
  static T RandomWeightElement(const std::vector<T>& list, std::vector<int32_t>* weights = nullptr) {
    return list.empty() ? T() : list[RandomWeightIndex(Count(list), weights)];
  }

  // Numbers for players. Thousands are set apart by a comma if device and texts are English, else by a blank.
  // With more than `digits` digits it counts in thousands ("1,000k"), millions and so on. `fillWithZero` adds
  // ".0" to short ones above 999.
  static std::string ToFormatNumber(double number, int32_t digits = 6, bool fillWithZero = false);
  static std::string ToFormatNumberSimple(double number);
  // So many significant digits: "12.3k".
  static std::string ToFormatNumberFarm(double number, int32_t digits = 4);
  // Always with blanks.
  static std::string FormatNumber(int64_t value);
  // The power of ten that it reaches: 2 for 999.
  static int32_t GetPow(double number);
  // To a multiple of ten to the `power`; real numbers to so many decimals. Halves go to the even neighbour.
  static int32_t Round(int32_t value, int32_t power);
  static float Round(float value, int32_t power);
  static double Round(double value, int32_t power);
  // "0", "I" to "V", or nothing.
  static std::string GetNumberRim(int32_t value);
  // The unit behind the value of a stat.
  static std::string Suffix(SettingName setting);

  // Rich text.
  static std::string ToStringColor(RichColor color);
  static std::string Color(std::string_view need, const engine::Color& color);
  static std::string Color(std::string_view need, std::string_view color);
  static std::string Size(std::string_view need, float size);
  // By a format such as "color:green;size:20;style:b,i". Of several styles the first is innermost.
  static std::string FormatString(std::string_view need, std::string_view format);
  static std::string FormatString(std::string_view need,
                                  const engine::Map<TextParameter, std::string>& format);
  // "#FF8000"; without the alpha.
  static std::string ToHex(const engine::Color& color);
  // Each text on a new line; -1 means all from `startIndex` on.
  static std::string Concat(const std::vector<std::string>& value, int32_t startIndex = 5,
                            int32_t maxCount = -1);

  // A new item of a list from the item factory, initialised with the parameters; none when it can't be made.
  // Raises InvalidCast for one that is no T.
  template <class T = IUIItem>
  static T* Create(UIItemType type, engine::Transform* root, const Params& parameters = {}) {
    return As<T>(DoCreate(typeid(T), type, root, parameters));
  }
  static engine::Object* DoCreate(const std::type_info& itemClass, UIItemType type, engine::Transform* root,
                                  const Params& parameters);

  // The text of a key in the player's language, or the key itself.
  static std::string Translate(const std::string& key);
  static ILocalization* Localization();

  // Small values that outlive the client.
  static int32_t Get(SaveKey key, int32_t missing);
  static float Get(SaveKey key, float missing);
  static std::string Get(SaveKey key, const std::string& missing);
  static void Set(SaveKey key, const Value& value);

  // Durations and times of day.
  // Seconds since 1970, UTC.
  static double CurrentTime();
  // At least two digits.
  static std::string TimeFormat(int32_t value);
  // "00:59", "25:00:00"
  static std::string ToTime(WholeSeconds seconds);
  // The two largest units, in words.
  static std::string ToTimeFull(WholeSeconds seconds);
  // The same without seconds.
  static std::string ToMinutesFull(WholeSeconds seconds);
  // In words, with their plural forms.
  static std::string GetTimeString(WholeSeconds seconds, const TimeStyle& style = {});
  static std::string GetTimeString(const engine::DateTime& time);
  // "01:02:05"; words play no part in it.
  static std::string GetDigitTimeString(WholeSeconds seconds, const TimeStyle& style = {});
  // The plural form of a word that goes with the value, by the rules of Slavic languages.
  static std::string GetLocatizedInclination(int32_t value, const std::string& key, bool withNumber = false);

 private:
  template <class T>
  static int32_t Count(const std::vector<T>& list) {
    return static_cast<int32_t>(list.size());
  }
  static bool IsOutside(int32_t count, int32_t minIndex, int32_t maxIndex) {
    return count == 0 || maxIndex < 0 || minIndex > count;
  }
  template <class T>
  static Params ToParams(const std::vector<T>& list) {
    Params parameters;
    for (const T& item : list) parameters.Add(item);
    return parameters;
  }
  static engine::Event<>* ChangesOf(ReferenceGetter& getter);
  static engine::Object* CopyOf(engine::Object* other);
  static int32_t EngineRandom(int32_t min, int32_t max);
  static int32_t RandomWeightIndex(int32_t count, std::vector<int32_t>* weights);
};

}  // namespace Morvik
