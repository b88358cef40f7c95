/*
 * Packs files into one string of bytes and reads such a string back. Write appends numbers, paths
 * and contents in a fixed order, and the constructor takes them off the front of a shrinking view
 * in the same order. Both apply the same checks to paths and size. The paths and contents in
 * files_ are views into bytes_, so they are valid only as long as the archive.
 */
#include "engine/files/Archive.h"

#include <algorithm>
#include <cstdint>
#include <stdexcept>

#include "engine/files/FileSystem.h"

namespace engine {

namespace {

constexpr std::string_view archiveMark = "MRVKBND1";
constexpr uint32_t sceneFlag = 1;
constexpr size_t longestPath = 1024;

// The path itself stays out of the text: it may hold anything.
void CheckArchivePath(std::string_view path) {
  if (!FileSystem::IsSafe(path)) throw std::runtime_error("A path in it leads outside, or is no path");
  // A path has one part more than slashes: 31 slashes make 32 parts and pass, 32 don't.
  if (path.size() > longestPath || static_cast<size_t>(std::ranges::count(path, '/')) >= Archive::maxDepth) {
    throw std::runtime_error("A path in it is too long or too deep");
  }
}

void CheckArchiveSize(size_t size) {
  if (size > Archive::maxSize) throw std::runtime_error("It is larger than 512 MB");
}

void AppendNumber(std::string& bytes, size_t number) {
  // The lowest byte goes first: 300 becomes 2C 01 00 00 in hexadecimal.
  for (int shift = 0; shift < 32; shift += 8) bytes += static_cast<char>(number >> shift);
}

std::string_view TakeBytes(std::string_view& rest, size_t count) {
  if (count > rest.size()) throw std::runtime_error("It is cut short, or a size in it is wrong");
  const std::string_view taken = rest.substr(0, count);
  rest.remove_prefix(count);
  return taken;
}

uint32_t TakeNumber(std::string_view& rest) {
  const std::string_view bytes = TakeBytes(rest, 4);
  uint32_t number = 0;
  // Without the cast to uint8_t, a byte from 0x80 on could be negative and set all higher bits.
  for (size_t i = 0; i < bytes.size(); i++) number |= uint32_t{static_cast<uint8_t>(bytes[i])} << (8 * i);
  return number;
}

}  // namespace

std::string Archive::Write(const Files& files) {
  std::string bytes(archiveMark);
  AppendNumber(bytes, files.size());
  for (const auto& [path, file] : files) {
    CheckArchivePath(path);
    AppendNumber(bytes, path.size());
    AppendNumber(bytes, file.content.size());
    AppendNumber(bytes, file.isScene ? sceneFlag : 0);
    bytes.append(path).append(file.content);
    CheckArchiveSize(bytes.size());
  }
  return bytes;
}

Archive::Archive(std::string bytes) : bytes_(std::move(bytes)) {
  CheckArchiveSize(bytes_.size());
  if (!bytes_.starts_with(archiveMark)) throw std::runtime_error("It is no bundle");
  std::string_view rest = std::string_view(bytes_).substr(archiveMark.size());
  // A count that is too high ends in the exception of TakeBytes, as each file needs at least its
  // 12 bytes of numbers.
  for (uint32_t count = TakeNumber(rest); count > 0; count--) {
    const uint32_t length = TakeNumber(rest);
    const uint32_t size = TakeNumber(rest);
    const bool isScene = TakeNumber(rest) & sceneFlag;
    const std::string_view path = TakeBytes(rest, length);
    CheckArchivePath(path);
    if (!files_.emplace(path, File{TakeBytes(rest, size), isScene}).second) {
      throw std::runtime_error("Two files in it have the same path");
    }
  }
  if (!rest.empty()) throw std::runtime_error("It goes on behind its last file");
}

const Archive::File* Archive::Find(std::string_view path) const {
  const auto found = files_.find(path);
  return found == files_.end() ? nullptr : &found->second;
}

std::vector<std::string> Archive::List(const std::string& folder) const {
  const std::string prefix = folder + "/";
  std::vector<std::string> names;
  // The map is sorted by path, so everything below the folder stands together. For "a", the path
  // "a/b" gives "b", while "a/b/c" is passed over.
  for (auto file = files_.lower_bound(prefix); file != files_.end() && file->first.starts_with(prefix);
       ++file) {
    const std::string_view name = file->first.substr(prefix.size());
    if (name.find('/') == name.npos) names.emplace_back(name);
  }
  return names;
}

}  // namespace engine
