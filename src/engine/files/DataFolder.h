#pragma once

#include <string>

namespace engine {

// A folder for a player's files, which no other running client has for as long as this exists.
class DataFolder {
 public:
  // Takes the folder or, where another client holds that, the next free one of FOLDER-2, FOLDER-3 and so on.
  // It waits for one whose client has been killed. Raises an error when none can be made, or when it must be
  // this one and isn't free.
  explicit DataFolder(std::string wanted, bool mustBeThis = false);
  ~DataFolder();
  DataFolder(const DataFolder&) = delete;
  DataFolder& operator=(const DataFolder&) = delete;

  const std::string& Path() const { return path_; }
  // Its client is ending, which takes a while after the window has closed. Whoever is started meanwhile waits
  // for this folder, or a player who comes back at once would find another one's progress.
  void AnnounceEnd() const;

  // Where the files of all projects of this user stand: $XDG_DATA_HOME/morvik, or ~/.local/share/morvik.
  static std::string Home();

 private:
  bool Lock();

  std::string path_;
  int lock_ = -1;  // the system lets go of it however the client ends
};

}  // namespace engine
