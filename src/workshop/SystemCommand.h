// What build machines do besides building: version control and mail. Not in the game that players get.
#pragma once
#ifndef NDEBUG

#include <optional>
#include <string>
#include <vector>

namespace bowling::SystemCommand {

/// What the program wrote, without a shell in between; its errors go to the log.
std::string Run(const std::vector<std::string>& command, const std::string& folder = ".");

std::string PodInstall(const std::string& path);
std::string CheckSvnStatusNormal(const std::string& full_path);
/// 0 for the latest. Is the folder at that revision now?
bool UpdateSvnRevision(const std::string& full_path, int revision);
/// The revision it is at then; -1 if that is not known.
int GetUpdatedSvnRevision(const std::string& full_path, int revision);
/// The latest one at the server, or -1.
int GetSvnRevision(const std::string& full_path);

}  // namespace bowling::SystemCommand

namespace bowling::AutoBuildMailSender {

/// Opens the mail program with a letter.
bool MailTo(const std::string& to, const std::string& subject, const std::string& body);

}  // namespace bowling::AutoBuildMailSender

#endif
