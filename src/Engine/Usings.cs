global using static Engine.Existence;
