#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>

#include "engine/files/FileSystem.h"

namespace engine {

// Saves files of one folder together, all or none, and keeps a second copy of each.
//
// A save is appended to the journal's own file and flushed to the disk; only then are the files replaced. So
// the next start can finish a save that was cut off after the flush, and drops one that was cut off before
// it. A file that differs from what was last saved counts as damaged, also when it was edited by hand. When
// the journal itself is damaged or gone, the files are taken as they are.
class Journal {
 public:
  // The new content of files, by their names within the folder. None deletes a file.
  using Changes = std::map<std::string, std::optional<std::string>>;

  // Reads the journal of that name in the folder, and finishes a save that was cut off.
  Journal(std::string folder, const std::string& name);

  // Whether it has a copy of the file.
  bool Has(const std::string& name) const { return saved_.contains(name); }
  // The file as it was last saved. One that is damaged or gone is restored, and the player is told.
  FileResult Read(const std::string& name, std::string& content);
  // After a failure the next start finds either all of the changes or none.
  FileResult Save(Changes changes);

 private:
  std::string PathOf(const std::string& name) const { return folder_ + "/" + name; }
  // False when the text lacks a save whose files have been written.
  bool Replay(std::string_view text);
  void Note(Changes changes, bool areWritten);
  void Restore(const std::string& name, const FileResult& read);
  // False when the journal's file isn't as it was left, or has grown too long: then it is written anew.
  bool CanAppend() const;
  FileResult Append(const Changes& changes);
  FileResult Rewrite(Changes changes);
  FileResult WriteFiles();

  const std::string folder_;
  const std::string path_;
  std::map<std::string, std::string> saved_;
  std::set<std::string> unwritten_;  // saved or deleted in the journal, but not yet in the folder
  size_t length_ = 0;                // of the journal's file, up to the end of its last whole save
};

}  // namespace engine
