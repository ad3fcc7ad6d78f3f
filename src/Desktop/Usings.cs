// OpenGL has types of these names too.
global using Shader = Engine.Shader;
global using Texture = Engine.Texture;
