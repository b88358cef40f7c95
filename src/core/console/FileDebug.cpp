/*
 * Writes log lines to a file together with the call stack at that moment; copies of the handler
 * share one stream.
 */
#include "core/console/FileDebug.h"

#include <fstream>
#include <stdexcept>

#include "core/helpers/ExtensionMethods.h"

namespace Morvik {

// Opening the stream this way empties a file that already exists at the path.
FileDebug::FileDebug(const std::string& path) : file_(std::make_shared<std::ofstream>(path)) {
  if (!*file_) throw std::runtime_error(path + " can't be written");
}

// std::endl flushes after each entry, so earlier lines are not stuck in the stream's buffer if the
// program crashes.
void FileDebug::operator()(const engine::LogLine& line) const {
  *file_ << line.text;
  if (line.context) *file_ << " from " << ExtensionMethods::GetName(line.context);
  *file_ << '\n' << engine::Log::CallStack() << std::endl;
}

}  // namespace Morvik
