#pragma once

#include <sys/inotify.h>
#include <unistd.h>

#include <filesystem>
#include <map>
#include <string>

// Counts how often each file in some folders is opened, by any code:
//   OpenedFiles opened(folder.path());
//   Start();
//   for (const auto& [file, count] : opened.Take()) …
class OpenedFiles {
 public:
  explicit OpenedFiles(const std::string& folder)
  {
    Watch(folder);
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
      if (entry.is_directory()) Watch(entry.path());
    }
  }
  ~OpenedFiles() { close(events_); }
  OpenedFiles(const OpenedFiles&) = delete;

  std::map<std::string, int> Take()
  {
    std::map<std::string, int> counts;
    alignas(inotify_event) char buffer[1 << 16];
    for (ssize_t size; (size = read(events_, buffer, sizeof(buffer))) > 0;) {
      for (const char* at = buffer; at < buffer + size;) {
        const auto& event = *reinterpret_cast<const inotify_event*>(at);
        if ((event.mask & IN_OPEN) && !(event.mask & IN_ISDIR)) {
          counts[folders_[event.wd] + "/" + event.name]++;
        }
        at += sizeof(inotify_event) + event.len;
      }
    }
    return counts;
  }

 private:
  // Also watch the closing of files. Otherwise the system reports two openings one after another as one.
  void Watch(const std::string& folder)
  {
    folders_[inotify_add_watch(events_, folder.c_str(), IN_OPEN | IN_CLOSE)] = folder;
  }

  int events_ = inotify_init1(IN_NONBLOCK);
  std::map<int, std::string> folders_;
};
