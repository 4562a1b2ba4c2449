#include "engine/render/Program.h"

#include "engine/core/Assets.h"
#include "engine/core/Log.h"

namespace engine {

namespace {

// Missing textures are white: they change nothing.
const Texture& White() {
    static auto& white = *new Texture([] {
        Image pixel(1, 1);
        pixel.pixels.assign(4, 255);
        return pixel;
    }());
    return white;
}

std::string ReadShader(const std::string& shader) { return ReadAsset("shaders/" + shader + ".glsl").value_or(""); }

unsigned Compile(unsigned kind, const std::string& switches, const std::string& source) {
    static const std::string common = ReadShader("Common");
    unsigned shader = glCreateShader(kind);
    std::string whole = "#version 300 es\n" + switches;
    if (kind == GL_VERTEX_SHADER) whole += "#define VERTEX_SHADER\n";
    // Models have other corners than menus: their shaders stand alone.
    const bool isWhole = source.find("VERTEX_SHADER") != std::string::npos;
    if (!isWhole) whole += common;
    if (isWhole || kind == GL_FRAGMENT_SHADER) whole += "#line 1\n" + source;
    const char* text = whole.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    return shader;
}

}  // namespace

Program::Program(const std::string& switches, const std::string& source) {
    unsigned vertex = Compile(GL_VERTEX_SHADER, switches, source);
    unsigned fragment = Compile(GL_FRAGMENT_SHADER, switches, source);
    _name = glCreateProgram();
    glAttachShader(_name, vertex);
    glAttachShader(_name, fragment);
    glLinkProgram(_name);
    GLint isLinked = 0;
    glGetProgramiv(_name, GL_LINK_STATUS, &isLinked);
    if (!isLinked) {
        char message[3][400] = {};
        glGetShaderInfoLog(vertex, sizeof message[0], nullptr, message[0]);
        glGetShaderInfoLog(fragment, sizeof message[1], nullptr, message[1]);
        glGetProgramInfoLog(_name, sizeof message[2], nullptr, message[2]);
        glDeleteProgram(_name);
        glDeleteShader(vertex);
        glDeleteShader(fragment);
        throw std::runtime_error(Join(message[0], message[1], message[2]));
    }
    glDeleteShader(vertex);
    glDeleteShader(fragment);

    glUseProgram(_name);
    int nextUnit = 0;
    GLint count = 0;
    glGetProgramiv(_name, GL_ACTIVE_UNIFORMS, &count);
    for (GLint i = 0; i < count; ++i) {
        char text[100];
        GLint size;
        GLenum type;
        glGetActiveUniform(_name, GLuint(i), sizeof text, nullptr, &size, &type, text);
        std::string uniform = text;
        GLint location = glGetUniformLocation(_name, text);
        if (uniform == "_Matrix") matrix = location;
        else if (uniform == "_Tint") tint = location;
        else if (uniform == "_ClipBox") clipBox = location;
        else if (uniform == "_ClipEdge") clipEdge = location;
        else if (type == GL_SAMPLER_2D) {
            glUniform1i(location, nextUnit);
            _properties.push_back({uniform, location, nextUnit++});
        } else if (type == GL_FLOAT_VEC4) _properties.push_back({uniform, location, -1});
    }
}

const Program& Program::Get(const Material& material, unsigned contents) {
    struct Known {
        std::string shader;
        std::vector<std::string> keywords;
        unsigned contents;
        std::unique_ptr<Program> program;
    };
    static auto& known = *new std::vector<Known>;
    static int context = 0;
    if (context != gl::Context()) {
        known.clear();
        context = gl::Context();
    }
    for (auto& entry : known)
        if (entry.contents == contents && entry.shader == material.Shader() && entry.keywords == material.Keywords())
            return *entry.program;

    std::string switches;
    for (auto& keyword : material.Keywords()) switches += "#define " + keyword + "\n";
    if (contents & HasPictures) switches += "#define HAS_PICTURES\n";
    if (contents & HasGlyphs) switches += "#define HAS_GLYPHS\n";
    if (contents & HasBoxes) switches += "#define HAS_BOXES\n";
    if (contents & HasEdges) switches += "#define HAS_EDGES\n";
    if (contents & HasClip) switches += "#define HAS_CLIP\n";
    std::unique_ptr<Program> program;
    try {
        std::string source = ReadShader(material.Shader());
        if (source.empty()) throw std::runtime_error("its file is missing");
        program.reset(new Program(switches, source));
    } catch (const std::exception& error) {
        if (material.Shader() == "Standard") throw std::runtime_error(Join("nothing can be drawn: ", error.what()));
        LogWarning("The shader ", material.Shader(), " cannot be used; the standard one is instead: ", error.what());
        program.reset(new Program(switches, ReadShader("Standard")));
    }
    return *known.emplace_back(material.Shader(), material.Keywords(), contents, std::move(program)).program;
}

void Program::Use(const Material& material, const Texture* picture, unsigned sampler) const {
    static const PropertyId mainTexture = "_MainTex";
    glUseProgram(_name);
    for (auto& property : _properties) {
        if (property.unit < 0) {
            Vec4 value = material.Get(property.name);
            glUniform4fv(property.location, 1, &value.x);
            continue;
        }
        bool isPicture = picture && property.name == mainTexture;
        TexturePtr given = isPicture ? nullptr : material.GetTexture(property.name);
        const Texture& texture = isPicture ? *picture : given ? *given : White();
        // A texture that is new to the card binds itself: in its own place, not in that of the one before.
        glActiveTexture(GLenum(GL_TEXTURE0 + property.unit));
        glBindTexture(GL_TEXTURE_2D, texture.Handle());
        glBindSampler(GLuint(property.unit), isPicture ? sampler : 0);
    }
}

}  // namespace engine
