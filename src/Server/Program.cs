Console.WriteLine("Server");
