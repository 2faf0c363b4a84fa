Console.WriteLine("Emberhold");
