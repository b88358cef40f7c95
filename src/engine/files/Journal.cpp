/*
 * Keeps a log of saves beside the files it covers, so that a group of files changes together or
 * not at all. A save goes into the log first, then into memory, and only then into the folder; the
 * number in the log's first line moves on last. At the start the log is replayed into the same
 * memory, and saves beyond that number are carried out again. Reading compares a file with the
 * copy in memory and puts the copy back where they differ.
 */
#include "engine/files/Journal.h"

#include <sys/stat.h>

#include <charconv>
#include <utility>

#include "engine/device/Mishaps.h"
#include "engine/files/Crypto.h"
#include "engine/files/Descriptor.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"

// The journal's file begins with a line that says up to which byte its saves have reached their files. Each
// save is a block that is labelled with its checksum and holds one block for each file:
//
//   000000000098 journal
//   40 1f3870be274f6c49b3e31a0c6728957f
//   2 =longs.json
//   {}
//   0 -deleted.json

namespace engine {

namespace {

constexpr size_t headerDigits = 12;
constexpr std::string_view headerEnd = " journal\n";
// 12 digits and 9 more characters: the first save begins at byte 21.
constexpr size_t headerLength = headerDigits + headerEnd.size();
constexpr char keptSign = '=', deletedSign = '-';
// What older saves may take up, beyond the size of the files, before the journal is written anew.
constexpr size_t slack = 512 * 1024;

struct Block {
  std::string_view label, body;
};

// The fixed width lets WriteFiles overwrite the number in place without moving the saves behind
// it. The number must fit into 12 digits, as the count of zeros is unsigned.
std::string HeaderFor(size_t written) {
  const std::string digits = std::to_string(written);
  return std::string(headerDigits - digits.size(), '0').append(digits).append(headerEnd);
}

std::string ChecksumOf(std::string_view text) { return Crypto::ToHex(Crypto::Md5(text)); }

void AddBlock(std::string& text, std::string_view label, std::string_view body) {
  text.append(std::to_string(body.size())).append(" ").append(label).append("\n").append(body).append("\n");
}

// Blanks, signs and numbers that overflow are refused, and then the text stays as it was. Leading
// zeros pass, so the header's number can be read here too.
std::optional<size_t> TakeSize(std::string_view& text) {
  size_t number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc()) return {};
  text.remove_prefix(end - text.data());
  return number;
}

std::optional<Block> TakeBlock(std::string_view& text) {
  const std::optional<size_t> size = TakeSize(text);
  const size_t lineEnd = text.find('\n');
  // The body needs a byte behind it for its line break, hence >=. The size is compared with what
  // is left and not added to anything, so a huge one can't wrap around.
  if (!size || !text.starts_with(' ') || lineEnd == text.npos || *size >= text.size() - lineEnd - 1)
    return {};
  const Block block{text.substr(1, lineEnd - 1), text.substr(lineEnd + 1, *size)};
  // With "2 =longs.json" the size is already gone and the line break is at 12, so 12 + 2 + 2 = 16
  // bytes go: blank and label, the body, and both line breaks.
  text.remove_prefix(lineEnd + *size + 2);
  return block;
}

std::string TextOfSave(const Journal::Changes& changes) {
  std::string files, save;
  for (const auto& [name, content] : changes)
    AddBlock(files, (content ? keptSign : deletedSign) + name, content ? *content : std::string_view());
  AddBlock(save, ChecksumOf(files), files);
  return save;
}

std::optional<Journal::Changes> TakeSave(std::string_view& text) {
  std::optional<Block> save = TakeBlock(text);
  // A save that was cut off fails here as a whole, so none of its files is taken alone.
  if (!save || save->label != ChecksumOf(save->body)) return {};
  Journal::Changes changes;
  while (!save->body.empty()) {
    const std::optional<Block> file = TakeBlock(save->body);
    if (!file || file->label.empty() || !FileSystem::IsSafe(file->label.substr(1))) return {};
    // The new entry is none, which stands for a deletion, until the sign gives it content.
    std::optional<std::string>& content = changes[std::string(file->label.substr(1))];
    if (file->label[0] == keptSign) content = file->body;
  }
  return changes;
}

}  // namespace

// PathOf needs folder_, which is ready because the class declares it before path_.
Journal::Journal(std::string folder, const std::string& name)
    : folder_(std::move(folder)), path_(PathOf(name)) {
  std::string text;
  const FileResult read = FileSystem::Read(path_, text);
  if (read.IsMissing()) return;
  if (read && Replay(text)) {
    // The names that failed stay in unwritten_, and a later Save tries them again.
    if (const FileResult finished = WriteFiles(); !finished) Log::Warning(finished.Message());
    return;
  }
  // Its remains may be older than the files.
  saved_.clear();
  unwritten_.clear();
  length_ = 0;
  std::string newPath;
  FileSystem::SetAside(path_, newPath);
  Log::Fault((read ? path_ + " is damaged" : read.Message()) + ". The files are taken as they are",
             LogLevel::Warning);
}

bool Journal::Replay(std::string_view text) {
  std::string_view rest = text;
  const std::optional<size_t> written = TakeSize(rest);
  if (!written || text.size() - rest.size() != headerDigits || !rest.starts_with(headerEnd)) return false;
  rest.remove_prefix(headerEnd.size());
  length_ = headerLength;
  while (std::optional<Changes> save = TakeSave(rest)) {
    length_ = text.size() - rest.size();
    // Saves stand in the order in which they were made, so the ones that end at or before the
    // header's number are in the files already.
    Note(std::move(*save), length_ <= *written);
  }
  // With 98 in the header, half a save behind byte 98 is merely dropped. Whole saves that end
  // sooner mean that a finished one is lost.
  return length_ >= *written;
}

void Journal::Note(Changes changes, bool areWritten) {
  for (auto& [name, content] : changes) {
    if (content) {
      saved_[name] = std::move(*content);
    } else {
      saved_.erase(name);
    }
    if (!areWritten) unwritten_.insert(name);
  }
}

// Reading

FileResult Journal::Read(const std::string& name, std::string& content) {
  // A file whose deletion is still to be carried out must read as missing, though it may stand in
  // the folder. One with a newer copy waiting is answered from memory, as the folder has older
  // content.
  const auto saved = saved_.find(name);
  if (saved == saved_.end())
    return unwritten_.contains(name) ? FileResult(PathOf(name), ENOENT)
                                     : FileSystem::Read(PathOf(name), content);
  if (!unwritten_.contains(name)) {
    const FileResult read = FileSystem::Read(PathOf(name), content);
    if (read && content == saved->second) return read;
    Restore(name, read);
  }
  content = saved->second;
  return {};
}

void Journal::Restore(const std::string& name, const FileResult& read) {
  std::string report = read ? PathOf(name) + " isn't what was last saved" : read.Message();
  report += ". It is restored from " + path_;
  // The damaged file has to move before WriteFiles puts the copy in its place.
  if (std::string newPath; FileSystem::SetAside(PathOf(name), newPath))
    report += "; the damaged file is now " + newPath;
  Log::Fault(report);
  Mishaps::Report(Mishap::FileRestored);
  // Where this fails, so does the next save, which reports it.
  unwritten_.insert(name);
  WriteFiles();
}

// Saving

FileResult Journal::Save(Changes changes) {
  // Content that was already saved is dropped, unless its file is gone and must be written again.
  // Deletions stay, since none is never equal to a saved text.
  std::erase_if(changes, [&](const auto& change) {
    const auto saved = saved_.find(change.first);
    return saved != saved_.end() && saved->second == change.second &&
           FileSystem::Exists(PathOf(saved->first));
  });
  if (!changes.empty()) {
    // Memory follows only when the journal has taken the changes; after a failure saved_ still
    // holds the previous save.
    if (FileResult committed = CanAppend() ? Append(changes) : Rewrite(changes); !committed) return committed;
    Note(std::move(changes), false);
  }
  return WriteFiles();
}

bool Journal::CanAppend() const {
  size_t needed = 0;
  for (const auto& [name, content] : saved_) needed += content.size();
  struct stat file;
  // For 100 KB of files the journal may grow to just under 712 KB. A size other than length_ can
  // come from a save that was cut off, and its remains must not stay behind the next one.
  return length_ > 0 && length_ < 2 * needed + slack && stat(path_.c_str(), &file) == 0 &&
         std::cmp_equal(file.st_size, length_);
}

FileResult Journal::Append(const Changes& changes) {
  const std::string save = TextOfSave(changes);
  const Descriptor file(path_, O_WRONLY);
  // The header isn't touched: until WriteFiles raises its number, the next start takes this save
  // for unwritten.
  if (file < 0 || !file.WriteAt(length_, save) || fdatasync(file) != 0) return {path_, errno};
  length_ += save.size();
  return {};
}

FileResult Journal::Rewrite(Changes changes) {
  Changes written;
  // Files that still wait join the new save and so stay beyond the header's number. Where a name
  // has a newer change, try_emplace keeps that one.
  for (const std::string& name : unwritten_)
    changes.try_emplace(name, Has(name) ? std::optional(saved_[name]) : std::nullopt);
  for (const auto& [name, content] : saved_) {
    if (!changes.contains(name)) written[name] = content;
  }
  // This save may be empty, which TakeSave accepts. The header's number ends with it, so only the
  // changes behind it count as unwritten.
  const std::string older = TextOfSave(written);
  const std::string text = HeaderFor(headerLength + older.size()) + older + TextOfSave(changes);
  const FileResult replaced = FileSystem::Replace(path_, text);
  if (replaced) length_ = text.size();
  return replaced;
}

// Nothing here waits for the disk: what a power failure takes back is restored from the journal.
FileResult Journal::WriteFiles() {
  if (unwritten_.empty()) return {};
  FileResult result;
  std::erase_if(unwritten_, [&](const std::string& name) {
    const FileResult done = Has(name) ? FileSystem::Replace(PathOf(name), saved_[name], Flush::Later)
                                      : FileSystem::Delete(PathOf(name));
    if (!done) result = done;
    return static_cast<bool>(done);
  });
  // The number vouches for all saves up to a byte, so one file that failed holds it back, and the
  // next start writes the files of those saves again.
  if (result) Descriptor(path_, O_WRONLY).WriteAt(0, HeaderFor(length_));
  return result;
}

}  // namespace engine
