// Which rows between If, ElseIf, Else and EndIf run.
#pragma once

#include <vector>

#include "game/story/sheets/AdvParamManager.h"

namespace game {

class AdvCommand;

class AdvIfManager {
  public:
    struct Block {
        bool isSkipping = false;  // the rows of this branch are left out
        bool isMatched = false;   // a branch of this block has been taken
        bool operator==(const Block&) const = default;
    };
    using Blocks = std::vector<Block>;  // the innermost last

    void BeginIf(AdvParamManager& params, ExpressionParser& condition);
    void ElseIf(AdvParamManager& params, ExpressionParser& condition);
    void Else();
    void EndIf();
    bool CheckSkip(const AdvCommand& command) const;

    const Blocks& OpenBlocks() const { return _blocks; }
    // The next Clear leaves them: play goes on in the middle of branches.
    void Restore(Blocks blocks);
    void Clear();

    // A save from before branches were saved: those that were open are left on the restored page.
    void BeginOldSaveResume() { _isKept = IsResumeAfterOldSave = true; }
    bool IsResumeAfterOldSave = false;

    static void Write(BinaryWriter& writer, const Blocks& blocks);
    static Blocks Read(BinaryReader& reader);  // throws when it can't be read

  private:
    bool IsParentSkipping() const;
    void OpenIfNone(std::string_view error);

    Blocks _blocks;
    bool _isKept = false;
};

}  // namespace game
