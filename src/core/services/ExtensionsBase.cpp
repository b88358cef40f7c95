/*
 * Implements the static helpers for services, record values, time, languages and records; their
 * only state is the time kept at the client. Messages to services go through Find, so they end
 * there when the service is missing or empty. Values go through FindValue, which logs a missing
 * dictionary or key and leaves the default to its caller. Records take two steps, first the
 * collection of the type and then the entry by its id, and either may come back as none.
 */
#include "core/services/ExtensionsBase.h"

#include <chrono>
#include <cmath>

#include "core/services/BehaviourBase.h"
#include "data/profile/IProfileCommon.h"
#include "data/records/DataCollection.h"
#include "data/references/IReferencesContainer.h"
#include "data/references/ReferenceCollection.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Clock.h"
#include "ui/texts/DeviceLanguage.h"

namespace Morvik {

using engine::Log;
using engine::Text;

// Services

IStatic* ExtensionsBase::Find(StaticType key) {
  IStatic* service = StaticContainer::Get(key);
  return service && !service->IsEmpty() ? service : nullptr;
}

void ExtensionsBase::Reaction(StaticType key, Message message, const Params& parameters) {
  if (IStatic* service = Find(key)) service->Reaction(message, parameters);
}

void ExtensionsBase::Event(StaticType key, Message message, const Params& parameters) {
  if (IStatic* service = Find(key)) service->Event(message, parameters);
}

void ExtensionsBase::AddSubscriber(StaticType key, ISubscriber* subscriber) {
  if (IStatic* service = Find(key)) service->AddSubscriber(subscriber);
}

void ExtensionsBase::RemoveSubscriber(StaticType key, ISubscriber* subscriber) {
  if (IStatic* service = Find(key)) service->RemoveSubscriber(subscriber);
}

// Values of records

const Value* ExtensionsBase::FindValue(Dictionary* dictionary, std::string_view key) {
  if (!dictionary) {
    Log::Warning(Text::Format("Dictionary is null! '{0}'", key));
    return nullptr;
  }
  const Value* value = dictionary->Find(key);
  if (!value) Log::Warning(Text::Format("Key was not found '{0}'", key));
  return value;
}

void ExtensionsBase::ReportType(std::string_view key, const std::string& wanted, const Value& value) {
  Log::Warning(Text::Format("Can't convert '{0}' to format '{1}', it '{2}'", key, wanted, value.TypeName()));
}

double ExtensionsBase::ExtractNumber(Dictionary* dictionary, std::string_view key) {
  if (!dictionary) {
    Log::Error(Text::Format("Dictionary is null! '{0}'", key));
    return 0;
  }
  const Value* value = FindValue(dictionary, key);
  // A missing key has been logged by FindValue; a key that is there but holds none gives 0 without
  // a word.
  if (!value || value->IsNone()) return 0;
  if (std::optional<double> number = value->Number()) return *number;
  // Only texts go on to be parsed. Any other form that has no number is reported and counts as 0.
  if (value->Form() != engine::ValueForm::Text) {
    ReportType(key, Value::TypeNameOf<double>(), *value);
    return 0;
  }
  const std::string text = Text::Trim(value->Get<std::string>());
  // JSON has only words for these. What grew without end is still a lot.
  constexpr double most = std::numeric_limits<double>::max();
  if (text == "Infinity") return most;
  if (text == "-Infinity") return -most;
  // A text such as " 2.5 " has been trimmed and gives 2.5; one that can't be parsed gives 0
  // without a warning.
  return Text::ParseDouble(text).value_or(0);
}

// Time

namespace {

struct TimeCache {
  // Differs from 0, so that a first call at game time 0 reads the clock instead of returning the
  // initial utc, which would be 1970.
  double gameTime = -1;
  double utc = 0;
};

}  // namespace

double ExtensionsBase::CurrentTime() {
  const engine::Clock& clock = engine::Client::Current().clock;
  auto& cache = engine::Client::Current().Of<TimeCache>();
  // Exact comparison is right here: it only asks whether the clock has moved since the stored
  // reading. While it hasn't, all callers get the same UTC time.
  if (cache.gameTime != clock.NowExact()) cache = {clock.NowExact(), clock.Utc()};
  return cache.utc;
}

double ExtensionsBase::GetTimestamp(const engine::DateTime& utc) {
  using namespace std::chrono;
  // Months count from 1. The fields are taken as UTC with no shift for a time zone, so this
  // doesn't undo ToDateTime, whose result is local.
  sys_days day = year(utc.year) / month(static_cast<unsigned>(utc.month)) / utc.day;
  double seconds = duration<double>(day.time_since_epoch()).count();
  // 2 January 1970, 01:01:01.500 gives 86400 + 3600 + 60 + 1 + 0.5 = 90061.5. Dividing by 1000.0
  // rather than 1000 keeps the fraction.
  return seconds + utc.hour * 3600 + utc.minute * 60 + utc.second + utc.millisecond / 1000.0;
}

engine::DateTime ExtensionsBase::ToDateTime(double seconds) {
  return engine::Client::Current().clock.ToLocal(seconds);
}

// Languages

namespace {

// A row is read in both directions, by ToSmall and by ToLanguage. The first match wins, so a
// language or a code must not appear in two rows.
struct LanguageCode {
  DeviceLanguage language;
  std::string_view code;
};

// The last two carry Latin American Spanish and Brazilian Portuguese, for which devices have no number.
constexpr LanguageCode languageCodes[] = {
    {DeviceLanguage::English, "EN"},       {DeviceLanguage::Russian, "RU"},
    {DeviceLanguage::French, "FR"},        {DeviceLanguage::German, "DE"},
    {DeviceLanguage::Italian, "IT"},       {DeviceLanguage::Japanese, "JA"},
    {DeviceLanguage::Korean, "KO"},        {DeviceLanguage::Turkish, "TR"},
    {DeviceLanguage::Thai, "TH"},          {DeviceLanguage::ChineseSimplified, "ZN"},
    {DeviceLanguage::Spanish, "ES-EU"},    {DeviceLanguage::Portuguese, "PT-EU"},
    {DeviceLanguage::Catalan, "ES-LATAM"}, {DeviceLanguage::Unknown, "PT-BR"},
};

}  // namespace

std::string ExtensionsBase::ToSmall(DeviceLanguage language) {
  for (const LanguageCode& entry : languageCodes) {
    if (entry.language == language) return std::string(entry.code);
  }
  // Afrikaans, which has no row, becomes "afrikaans"; ToLanguage reads that back by its search for
  // names.
  return Text::ToLower(engine::ToText(language));
}

DeviceLanguage ExtensionsBase::ToLanguage(std::string_view text) {
  for (const LanguageCode& entry : languageCodes) {
    // Codes are compared exactly: "EN" is found here, while "en" passes the table and is then
    // tried as a name.
    if (entry.code == text) return entry.language;
  }
  const auto* named = engine::EnumOf<DeviceLanguage>().Find(text, true);
  return named ? static_cast<DeviceLanguage>(named->value) : DeviceLanguage::Afrikaans;
}

// Records

ReferenceCollection* ExtensionsBase::DoGetRefs(ReferenceType type) {
  IReferencesContainer* container = BehaviourBase::ReferencesContainer();
  if (container) return container->DoGetRefs(type);
  Log::Error("referenceContainer == null");
  return nullptr;
}

DataCollection* ExtensionsBase::DoGetDatas(ReferenceType type) {
  IProfileCommon* profile = BehaviourBase::Profile();
  // Says nothing about a missing profile; DoGetData logs that for a single record.
  return profile ? profile->DoGetDatas(type) : nullptr;
}

engine::Object* ExtensionsBase::DoGetRef(ReferenceType type, std::string_view id,
                                         const std::type_info& wanted) {
  ReferenceCollection* collection = DoGetRefs(type);
  IReference* record = collection ? collection->DoGetRef(id) : nullptr;
  if (!record) return nullptr;
  // A reference of another class is stopped here. Left to the cast in GetRef, it would come back
  // as none and look like a missing id.
  if (!record->AsObject()->ObjectType().IsA(wanted)) ReferenceCollection::RaiseInvalidCast(record, wanted);
  return record->AsObject();
}

engine::Object* ExtensionsBase::DoGetData(ReferenceType type, std::string_view id) {
  // An id that isn't in the collection is left to DoGetItem; the warning below is only for a
  // missing collection.
  if (DataCollection* collection = DoGetDatas(type)) return collection->DoGetItem(id);
  Log::Warning(Text::Format("Data collection of '{0}' is null", engine::ToText(type)));
  return nullptr;
}

}  // namespace Morvik
