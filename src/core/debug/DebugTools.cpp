/*
 * Picks the settings of a log channel, colours and writes its lines, and keeps the channels' flags
 * in a settings file. The static calls reach the settings through Instance(), which gives the
 * scene's object or else a template from the resources. WhenStarted copies stored flags into
 * owners, and Save writes the present ones out.
 */
#include "core/debug/DebugTools.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/files/FileType.h"
#include "data/files/IFiles.h"
#include "engine/content/Resources.h"
#include "engine/objects/Type.h"

namespace Morvik {

namespace {

struct CurrentDebugTools {
  Link<DebugTools> instance;
  bool hasTemplate = true;  // until a search has failed: no line after that asks the disk again
};

// The state belongs to the current client, not to a global variable.
CurrentDebugTools& Current() { return engine::Client::Current().Of<CurrentDebugTools>(); }

}  // namespace

DebugTools* DebugTools::Instance() {
  CurrentDebugTools& current = Current();
  // A failed search ends further searches, but an object created later still becomes the instance
  // through WhenCreated.
  if (!current.instance && current.hasTemplate) {
    auto& resources = engine::Client::Current().Of<engine::Resources>();
    engine::Object* found = resources.Find("SystemInstantiator/DebugTools", typeid(DebugTools));
    current.instance = engine::Resources::Cast<DebugTools>(found);
    current.hasTemplate = current.instance != nullptr;
  }
  return current.instance;
}

void DebugTools::WhenCreated() {
  // Replaces a template that an earlier line of the log may have put here.
  Current().instance = this;
  transform->Root()->object->KeepAcrossScenes();
}

// hasTemplate stays as it was, so the next line can fall back to the template unless a search has
// already failed.
void DebugTools::WhenDestroyed() { Current().instance = nullptr; }

// Channels

DebugSubjectSettings* DebugTools::Find(DebugSubject subject) {
  // Filled at the first lookup and not renewed. The index holds places, so flags in owners may
  // change later, but adding, removing or reordering channels would leave it wrong.
  if (settings_.empty()) {
    for (size_t i = 0; i < owners.size(); i++) settings_.set(owners[i].subject, i);
  }
  const size_t* place = settings_.find(subject);
  return place ? &owners.at(*place) : nullptr;
}

const DebugSubjectSettings& DebugTools::SettingsOf(DebugSubject subject) {
  // The channel's own entry wins, then that of None, then plain defaults: white, enabled and not
  // mine.
  if (DebugTools* tools = Instance()) {
    if (const DebugSubjectSettings* own = tools->Find(subject)) return *own;
    if (const DebugSubjectSettings* common = tools->Find(DebugSubject::None)) return *common;
  }
  // Static because a reference to it is returned.
  static constexpr DebugSubjectSettings plain;
  return plain;
}

std::string DebugTools::Address(DebugSubject subject) {
  return ExtensionMethods::Color("@" + engine::ToText(subject), SettingsOf(subject).color) + " ";
}

// Does no filtering of its own: Debug and DebugTo decide beforehand whether a line passes.
void DebugTools::Write(engine::Object* context, DebugMode level, DebugSubject owner, std::string_view text) {
  std::string line = ExtensionMethods::Color(text, SettingsOf(owner).color);
  if (level == DebugMode::Error) return engine::Log::Error(std::move(line), context);
  if (level == DebugMode::Warning) return engine::Log::Warning(std::move(line), context);
  engine::Log::Info(std::move(line), context);
}

// The settings file

void DebugTools::WhenStarted() {
  if (!Files()) return;
  // Without a file service or stored settings, the channels keep the flags they came with.
  auto* entries = ExtensionsBase::Extract<engine::List>(Files()->GetFromFile(FileType::Debug), "settings");
  if (!entries) return;
  for (const Value& value : entries->values) {
    auto* entry = As<Dictionary>(value.Get<engine::Object>());
    if (!entry) continue;
    const auto subject = static_cast<DebugSubject>(ExtensionsBase::Extract<int64_t>(entry, "subject"));
    // Entries for channels that owners lacks are ignored, and channels without an entry stay
    // unchanged.
    if (DebugSubjectSettings* channel = Find(subject)) channel->Deserialize(entry);
  }
}

void DebugTools::Save() {
  auto* entries = New<engine::List>();
  // All channels are written, changed or not, so the stored list is complete each time.
  for (const DebugSubjectSettings& channel : owners) entries->values.push_back(channel.Serialize());
  // The store's template, so that tools can save where no service runs.
  if (IFiles* files = engine::Resources::Load<IFiles>("SystemInstantiator/Files")) {
    files->PutIntoFile(FileType::Debug, New<Dictionary>(Dictionary{{"settings", entries}}));
  }
}

void DebugTools::Describe(engine::Type& type) {
  type.Field("owners", &DebugTools::owners);
  type.Method("Save", &DebugTools::Save);
}

ENGINE_TYPE(DebugTools)

}  // namespace Morvik
