global using System.Numerics;
global using Emberhold.Engine;
