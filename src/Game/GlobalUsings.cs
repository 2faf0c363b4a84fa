global using System.Numerics;
global using static Emberhold.AtHand;
global using Emberhold.Core;
global using Emberhold.Engine;
