#include "engine/draw/Shader.h"
#include "engine/draw/ShaderProgram.h"
#include "tests/support/Pictures.h"

class FigureShaders : public Pictured {};

TEST_F(FigureShaders, TheDeviceTakesThemWithAnyOfTheirToggles) {
    int shaders = 0;
    for (Shader* shader : Shader::All()) {
        if (!shader->Name().starts_with("Custom/Chr") && !shader->Name().ends_with("CharEye")) continue;
        ++shaders;
        for (int pass = 0; pass < int(shader->Passes().size()); ++pass)
            for (uint32_t keywords : {0u, shader->KeywordBits({"_USEREFLECT_ON", "_SUBADD_ON", "_ISREDDISH_ON"})})
                EXPECT_NE(shader->Program(pass, keywords).name, 0u) << shader->Name() << ", pass " << pass;
    }
    EXPECT_GT(shaders, 20);
}
