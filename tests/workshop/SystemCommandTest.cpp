/*
 * Checks that words reach a program unchanged, with no shell reading the quotes, $ or backticks,
 * and that failure gives an empty string or -1.
 */
#include "workshop/SystemCommand.h"

#include <gtest/gtest.h>

#ifndef NDEBUG
namespace bowling {

TEST(SystemCommand, PassesWordsAsTheyAre) {
    const std::string word = "a \"b\"; echo $HOME `ls`";
    EXPECT_EQ(SystemCommand::Run({"printf", "%s", word}), word);
    EXPECT_EQ(SystemCommand::Run({"pwd"}, "/usr"), "/usr\n");
    EXPECT_EQ(SystemCommand::Run({"no such program"}), "");
    EXPECT_EQ(SystemCommand::GetSvnRevision("/nowhere"), -1);
}

}  // namespace bowling
#endif
