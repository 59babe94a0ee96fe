global using Engine;
global using static Engine.Existence;
