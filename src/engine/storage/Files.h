// The machine's folders and files.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine::Files {

/// What may be fetched again: downloads.
const std::string& CacheFolder();
/// What must outlive the game: preferences, credentials, private settings.
const std::string& DataFolder();
/// Both are made when needed. The built-in files are in Resources::Folder().
void SetFolders(std::string cache, std::string data);
/// Fresh empty folders that vanish with the process: for tests and headless runs.
void UseScratchFolders();

/// All bytes, or none if there is no such file.
std::optional<std::string> Read(const std::string& path);
/// Writes beside the old file and renames, so that there is always a whole one. Makes the folder if needed. Others on
/// the machine cannot read it.
bool WriteAtomic(const std::string& path, std::string_view bytes);

/// May this be the name of a file? Names come from addresses, ids and tables, so from outside.
bool IsPlainName(std::string_view name);

}  // namespace engine::Files
