/*
 * Writes objects as JSON and builds them again from it, with one file for each name and bundle
 * type. Saving and loading by name both go through PathOf, and its empty answer, for a refused
 * name or a client without a data folder, ends the work before a file is touched. Failures are
 * logged rather than returned, so a caller of SaveData is not told of them.
 */
#include "data/files/JsonParcer.h"

#include "core/services/ExtensionsBase.h"
#include "data/references/AssetBundleType.h"
#include "engine/content/Fields.h"
#include "engine/device/Device.h"
#include "engine/files/FileSystem.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

using engine::FileResult;
using engine::FileSystem;
using engine::Log;
using engine::Text;

void JsonParcer::WhenCreated() {
  // The root is marked rather than this object, so the hierarchy it hangs in is kept as a whole.
  transform->Root()->object->KeepAcrossScenes();
  PlainService::WhenCreated();
}

std::string JsonParcer::PathOf(AssetBundleType type, const std::string& name) {
  // A slash is refused too, so a name can't choose a subfolder, and ".." is refused anywhere, even
  // in "a..b".
  if (!FileSystem::IsSafe(name) || Text::Contains(name, "/") || Text::Contains(name, "..")) {
    Log::Error(Text::Format("'{0}' is no name for a file", name), this);
    return "";
  }
  engine::Client& client = engine::Client::Current();
  const std::string kind = engine::ToText(type);
  const std::string file = "/json/" + Text::ToLower(kind) + "/" + name + ".json";
  // For Weapons and "gun" the editor uses "/json/weapons/gun.json" in the content folder;
  // elsewhere it is "/assetbundles/Weapons/json/weapons/gun.json" in the data folder, where the
  // first folder keeps the case of the type.
  if (client.Of<engine::Device>().isEditor) return client.settings.contentFolder + file;
  return client.settings.dataFolder.empty() ? ""
                                            : client.settings.dataFolder + "/assetbundles/" + kind + file;
}

void JsonParcer::SaveData(engine::Object* data, AssetBundleType type, const std::string& name) {
  const std::string text = engine::Fields::ToJson(data);
  if (debug) Log::Info(Text::Format("JSON: {0}", text));
  SaveTextToFile(text, type, name);
}

void JsonParcer::SaveTextToFile(const std::string& text, AssetBundleType type, const std::string& name) {
  const std::string path = PathOf(type, name);
  if (path.empty()) return;
  // Cutting at the last slash leaves the file's folder; there is always one, since PathOf puts
  // "/json/" into each path it gives.
  const FileResult made = FileSystem::MakeFolder(path.substr(0, path.rfind('/')));
  if (!made) return Log::Error(made.Message(), this);
  if (debug) Log::Error(Text::Format("Try to save to file '{0}': '{1}'", name, path));
  SaveTextToFile(text, path);
}

void JsonParcer::SaveTextToFile(const std::string& text, const std::string& fullPath) {
  if (const FileResult written = FileSystem::Replace(fullPath, text); !written)
    Log::Error(written.Message(), this);
}

engine::Object* JsonParcer::DoGetData(const std::type_info& dataType, AssetBundleType type,
                                      const std::string& name) {
  const std::string path = PathOf(type, name);
  if (debug) Log::Error(Text::Format("Try to load from file '{0}': '{1}'", name, path));
  // An empty path yields an empty text, which Parse turns into none.
  const std::string text = LoadTextFromFile(path);
  if (debug) Log::Error(Text::Format("Try to parse json: {0}", text));
  return Parse(dataType, text);
}

engine::Object* JsonParcer::Parse(const std::type_info& dataType, const std::string& text) {
  if (text.empty()) return nullptr;
  engine::Object* data = engine::Type::Of(dataType).New();
  engine::Fields::MakeRecords(data);
  // Faults in the text are logged, but the object is returned all the same.
  if (const std::string faults = engine::Fields::FromJson(data, text); !faults.empty())
    Log::Error(faults, this);
  return data;
}

std::string JsonParcer::LoadTextFromFile(const std::string& fullPath) {
  std::string text;
  if (fullPath.empty()) return text;
  const FileResult read = FileSystem::Read(fullPath, text);
  if (read.IsMissing()) {
    Log::Error(Text::Format("Try to load from file '{0}' - DOES NOT EXIST!", fullPath));
  } else if (!read) {
    Log::Error(read.Message(), this);
  }
  return text;
}

void JsonParcer::Describe(engine::Type& type) { type.Field("debug", &JsonParcer::debug); }
ENGINE_TYPE(JsonParcer)

}  // namespace Morvik
