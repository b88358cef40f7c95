/*
 * Writes the described fields of this object as JSON into one file in the data folder and reads
 * them back from it. Failures of either are logged and not passed on to the caller.
 */
#include "data/saves/JSONSaves.h"

#include "data/saves/SaveParameter.h"
#include "engine/content/Fields.h"
#include "engine/files/FileSystem.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace Morvik {

using engine::FileResult;
using engine::FileSystem;
using engine::Log;

std::string JSONSaves::FullPath() {
  return engine::Client::Current().settings.dataFolder + "/Saves/Parameters.dat";
}

void JSONSaves::Save() {
  const std::string path = FullPath();
  FileResult result = FileSystem::MakeFolder(path.substr(0, path.rfind('/')));
  // Runs only once the folder is there; the result then holds the message of whichever step
  // failed.
  if (result) result = FileSystem::Replace(path, engine::Fields::ToJson(this));
  if (!result) Log::Error(result.Message());
}

void JSONSaves::Load() {
  std::string json;
  const FileResult result = FileSystem::Read(FullPath(), json);
  // A file that can't be read leaves the present values as they are.
  if (!result) return Log::Error(result.Message());
  const std::string faults = engine::Fields::FromJson(this, json);
  if (!faults.empty()) Log::Error(FullPath() + ": " + faults);
}

ENGINE_TYPE(JSONSaves)

}  // namespace Morvik
